import { goodsApi } from '../../src/api/goods'
import { on } from '../on'
import { useCases } from '../stock/goods'

on(goodsApi.useCaseList, (_, { shop }) => useCases(shop))
