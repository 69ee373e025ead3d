/** The people of the maps. Tables and conversations know them by these numbers. */
export enum NpcId {
  /** The heroine. */
  ZhuJue = 1,
  MaMa = 2,
  DaJieJie = 3,
  NanDianYuan = 4,
  NanZhu = 5,
  /** He is only talked about. */
  LinWanZhangFu = 6,
  NaiChaMei = 7,
  Mechanic = 8,
  Gardener = 9,
  Baker = 10,
  Boy = 11,
  Painter = 12,
  Grandpa = 13,
  Builder = 14,
  Farmer = 15,
  Doctor = 16,
  Singer = 17,
  Pilot = 18,
}

interface Looks {
  prefab: string
  /** The figure `people/<drawing>`, and how much larger than life it is. */
  drawing: string
  size?: number
  /** One figure shows both sides of this person. */
  hasOneFigure?: true
}

/** How people look. Their moves are named after their prefab, followed by 1 for the front view and 2 for the back. */
export const looksOf: Partial<Record<NpcId, Looks>> = {
  [NpcId.MaMa]: { prefab: 'model_nvzhumama', drawing: 'grandma' },
  [NpcId.DaJieJie]: { prefab: 'model_dajiejie', drawing: 'teacher', hasOneFigure: true },
  [NpcId.NanDianYuan]: { prefab: 'model_nandianyuan', drawing: 'cook' },
  [NpcId.NanZhu]: { prefab: 'model_nanzhu', drawing: 'sailor' },
  [NpcId.NaiChaMei]: { prefab: 'model_naichamei', drawing: 'girl', size: 2 },
  [NpcId.Mechanic]: { prefab: 'model_mechanic', drawing: 'mechanic', hasOneFigure: true },
  [NpcId.Gardener]: { prefab: 'model_gardener', drawing: 'gardener', hasOneFigure: true },
  [NpcId.Baker]: { prefab: 'model_baker', drawing: 'baker', hasOneFigure: true },
  [NpcId.Boy]: { prefab: 'model_boy', drawing: 'boy', hasOneFigure: true },
  [NpcId.Painter]: { prefab: 'model_painter', drawing: 'painter', hasOneFigure: true },
  [NpcId.Grandpa]: { prefab: 'model_grandpa', drawing: 'grandpa', hasOneFigure: true },
  [NpcId.Builder]: { prefab: 'model_builder', drawing: 'builder', hasOneFigure: true },
  [NpcId.Farmer]: { prefab: 'model_farmer', drawing: 'farmer', hasOneFigure: true },
  [NpcId.Doctor]: { prefab: 'model_doctor', drawing: 'doctor', hasOneFigure: true },
  [NpcId.Singer]: { prefab: 'model_singer', drawing: 'singer', hasOneFigure: true },
  [NpcId.Pilot]: { prefab: 'model_pilot', drawing: 'pilot', hasOneFigure: true },
}
export const heroinePrefab = 'skin_zhujue'
