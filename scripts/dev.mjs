import { spawn } from 'node:child_process'

// The local backend on 5180 and the app, rebuilt as you type, on 5181.
const run = (command, args) => spawn(command, args, { stdio: 'inherit', shell: process.platform === 'win32' })
const both = [run('npx', ['tsx', 'watch', 'backend/server.ts']), run('npx', ['vite'])]
for (const one of both) one.on('exit', () => both.forEach((other) => other.kill()))
