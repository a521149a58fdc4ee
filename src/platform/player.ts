// Sounds that the user did not ask for are blocked until the first touch, on some phones for each player of its own.
// So a few players are kept, and the first tap wakes them with a moment of silence.
const players = [new Audio(), new Audio(), new Audio()]
const silence = 'data:audio/wav;base64,UklGRiYAAABXQVZFZm10IBAAAAABAAEAQB8AAIA+AAACABAAZGF0YQIAAAAAAA=='

const isIdle = (player: HTMLAudioElement) => player.paused || player.ended

function wake() {
  removeEventListener('click', wake, true)
  for (const player of players.filter(isIdle)) {
    player.src = silence
    player.play().catch(() => undefined)
  }
}
addEventListener('click', wake, true)

/** Plays a sound file beside whatever else is playing; settles when it has ended, rejects when it can't be heard. */
export function playSound(url: string): Promise<void> {
  const player = players.find(isIdle) ?? new Audio()
  return new Promise((ended, failed) => {
    player.onended = () => ended()
    player.onerror = () => failed(player.error)
    player.src = url
    player.play().catch(failed)
  })
}
