/** A short sound that plays from its start at each call, but not more often than every `gap` ms. */
function sound(file: string, gap: number) {
  let player: HTMLAudioElement | undefined
  let playedAt = -Infinity

  return () => {
    const now = performance.now()
    if (now - playedAt < gap || /Windows/.test(navigator.userAgent)) return
    playedAt = now
    try {
      player ??= new Audio(file)
      player.currentTime = 0
      player.play().catch(failed)
    } catch (reason) {
      failed(reason)
    }
  }

  /** The next call makes a new player. */
  function failed(reason: unknown) {
    player = undefined
    console.error(reason)
  }
}

/** A unit was added or taken off. */
export const hitRemind = sound('./static/hit.mp3', 100)
/** The stock has no more of it. */
export const noStockRemind = sound('./static/noStock.mp3', 1000)
