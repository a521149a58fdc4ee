import { type Quote, quotePrice } from '@/records/quote'

export interface ShownQuote extends Quote {
  displayName: string
  /** The part of the name in brackets, such as a level of service. */
  bracketContent: string
  priceText: string
  priceNumber: number
}

/** The quotes that can be taken, as tiles show them. */
export const readQuotes = (list: Quote[]): ShownQuote[] =>
  list
    .filter(({ isAble }) => isAble !== false)
    .map((quote) => {
      const [name = '', inBrackets = ''] = quote.name.split('(')
      const bracketContent = inBrackets.replace(')', '')
      const priceText = quotePrice(quote).toFixed(1)
      return {
        ...quote,
        ...(quote.en_name === 'didi' && bracketContent && { type: bracketContent }),
        displayName: name.trim() || quote.name,
        bracketContent,
        priceText,
        priceNumber: Number(priceText),
      }
    })

export const distanceText = (metres: number): string =>
  metres > 100 ? `${(metres / 1000).toFixed(1)}公里` : `${metres} 米`
