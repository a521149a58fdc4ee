/** A drawn flower, so that the samples need no backend. */
export function flower(petals = '#f26d85', ground = '#fdeef1') {
  // Each petal is the same ellipse above the centre, turned about the point 50, 50.
  const petal = (turn: number) =>
    `<ellipse cx="50" cy="28" rx="14" ry="20" fill="${petals}" transform="rotate(${turn} 50 50)"/>`
  const drawn = [0, 60, 120, 180, 240, 300].map(petal).join('')
  // Left unencoded, the `#` of a colour would begin a URL fragment and cut the picture off.
  return `data:image/svg+xml,${encodeURIComponent(
    `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 100 100"><path fill="${ground}" d="M0 0h100v100H0z"/>${drawn}<circle cx="50" cy="50" r="12" fill="#ffd666"/></svg>`,
  )}`
}
