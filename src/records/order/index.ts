/** Orders: their codes, the record, how pages read it, how it reaches its receiver, and what a bill comes to. */
export * from './codes'
export * from './record'
export * from './shown'
export * from './delivery'
export * from './bill'
export * from './discounts'
