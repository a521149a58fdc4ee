import type { Server } from 'node:http'
import { join } from 'node:path'
import { serve } from '@hono/node-server'
import { app, loadAreas } from './app'
import { equip } from './people/shops'
import { openDemoShops } from './seed'
import { openSockets } from './phone/sockets'
import { removeUnwanted } from './phone/uploads'
import { attempt, change, openState, state } from './shop'

await loadAreas()

/** Only once the port is this process's own: two on one file would be in each other's way. */
function openShops() {
  try {
    openState(process.env.STATE_FILE ?? join(import.meta.dirname, '../.data/shop.jsonl'), openDemoShops)
  } catch (fault) {
    console.error(String(fault))
    process.exit(1)
  }
  attempt(() =>
    change(() => {
      // Shops from before a default category was sure may lack it.
      state.shops.forEach(equip)
      removeUnwanted()
    }),
  )
}

const port = Number(process.env.PORT ?? 5180)
const server = serve({ fetch: app.fetch, port }, (address) => {
  openShops()
  console.log(`Petalyst: http://localhost:${address.port}`)
  console.log('Sign in with 13800000001 / petalyst (owner), 13800000002 (staff) or 13800000003 (buys only)')
}) as Server

server.on('error', (fault: NodeJS.ErrnoException) => {
  if (fault.code !== 'EADDRINUSE') throw fault
  console.error(`Port ${port} is taken. Choose another one: PORT=5190 npm start`)
  process.exit(1)
})

openSockets(server)
