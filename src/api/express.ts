import { get } from './endpoint'

export const expressApi = {
  getCgExpressTrack: get('/express/get-cg-express-track'),
  getUserDistance: get('/express/get-user-distance'),
  getHasMap: get('/express/get-has-map'),
  expressDetail: get('/express/detail'),
}
