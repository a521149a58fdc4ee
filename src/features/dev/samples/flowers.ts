/** A drawn picture, so that the samples need no backend. */
export const flower = (emoji: string, ground = '#fde8ef') =>
  `data:image/svg+xml,${encodeURIComponent(
    `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 100 100"><rect width="100" height="100" fill="${ground}"/><text x="50" y="70" font-size="56" text-anchor="middle">${emoji}</text></svg>`,
  )}`
