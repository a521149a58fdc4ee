/** A name that no other request has. */
export const newRequestId = () => `${Date.now()}-${Math.random().toString(36).slice(2)}`
