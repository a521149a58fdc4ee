import { html } from 'hono/html'

interface Step {
  /** The page's purpose, and that it is a test. */
  title: string
  note: string
  subject: string
  figure?: string
  /** The field to fill in first; it is sent along. */
  fields?: { name: string; label: string }[]
  /** The button, and what it says when it has been done. */
  button: string
  done: string
  isDone: boolean
  /** The endpoint that the button calls, with the last part of the page's address as its `id`. */
  path: string
}

/** A page that an outside company would have, with one button. An answer with a `payUrl` leads on to the cashier. */
export const testPage = ({ title, note, subject, figure = '', fields = [], button, done, isDone, path }: Step) =>
  html`<!doctype html>
    <html lang="zh-CN">
      <meta charset="utf-8" />
      <meta name="viewport" content="width=device-width, initial-scale=1" />
      <title>${title}</title>
      <style>
        body {
          margin: 0;
          padding: 48px 24px;
          font-family: sans-serif;
          text-align: center;
          color: #333;
        }
        p {
          color: #888;
        }
        b {
          font-size: 40px;
        }
        input {
          box-sizing: border-box;
          width: 100%;
          margin-top: 16px;
          padding: 14px;
          border: 1px solid #ccc;
          border-radius: 8px;
          font-size: 17px;
        }
        button {
          width: 100%;
          margin-top: 32px;
          padding: 14px;
          border: 0;
          border-radius: 8px;
          font-size: 17px;
          color: #fff;
          background: #09c567;
        }
        button:disabled {
          background: #aaa;
        }
      </style>
      <h1>${title}</h1>
      <p>${note}</p>
      <div>${subject}</div>
      <b>${figure}</b>
      ${fields.map(({ name, label }) => html`<input name="${name}" placeholder="${label}" inputmode="decimal" />`)}
      <button data-path="${path}" data-done="${done}" ${isDone ? 'disabled' : ''}>${isDone ? done : button}</button>
      <script>
        const button = document.querySelector('button')
        button.onclick = async () => {
          button.disabled = true
          const body = new URLSearchParams({ id: location.pathname.split('/').pop() })
          for (const { name, value } of document.querySelectorAll('input')) body.set(name, value)
          const reply = await fetch('/api' + button.dataset.path, { method: 'POST', body }).then(
            (r) => r.json(),
            () => ({}),
          )
          if (reply.data?.payUrl) return location.assign(reply.data.payUrl)
          button.disabled = reply.code === 1
          button.textContent = reply.code === 1 ? button.dataset.done : reply.msg || '网络异常，请重试'
        }
      </script>
    </html>`
