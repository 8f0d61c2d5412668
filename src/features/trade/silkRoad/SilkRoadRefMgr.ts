import { type Rows, rows } from '#data/ref/rows';
import type { RowOf } from '#data/ref/table';
import { singleton } from '#framework/singleton';
import { parseEnergyCost } from './TradeRules';
import * as tables from './tables';

export type SilkRoadCityRef = RowOf<typeof tables.silkRoadCityRef>;
export type SilkRoadRandomWeightRef = RowOf<typeof tables.silkRoadRandomWeightRef>;
export type SilkRoadRandomRewardRef = RowOf<typeof tables.silkRoadRandomRewardRef>;

/** Design tables of the caravan, for the client and the local server. */
export class SilkRoadRefMgr {
  static get it(): SilkRoadRefMgr {
    return singleton(this);
  }

  getCityRefs = (): Rows<SilkRoadCityRef> => rows(tables.silkRoadCityRef);
  getCityRef = (city: number) => this.getCityRefs().get(city);
  getMoveRef = (from: number, to: number) => rows(tables.silkRoadCityMoveRef).get(from, to) ?? null;

  /** Energy for the shortest trip from the first town. `Infinity` if the design table contains no trips. */
  getMinMoveCost(): number {
    const moves = rows(tables.silkRoadCityMoveRef);
    const fromFirst = moves.by('cityId', moves[0]?.cityId ?? 0);
    return Math.min(...fromFirst.map(({ moveCost }) => parseEnergyCost(moveCost)).filter(Number.isFinite));
  }

  getItemRef = (good: number) => rows(tables.silkRoadItemRef).get(good);
  getTypeRef = (kind: number) => rows(tables.silkRoadRandomTypeRef).get(kind);
  getWeightRefs = (): Rows<SilkRoadRandomWeightRef> => rows(tables.silkRoadRandomWeightRef);
  getWeightRef = (event: number) => this.getWeightRefs().get(event);
  getRewardRefs = (): Rows<SilkRoadRandomRewardRef> => rows(tables.silkRoadRandomRewardRef);
  getConfigRef = () => rows(tables.silkRoadConfigRef)[0]!;
  getRankRewardRefs = () => rows(tables.silkRoadRankRewardRef);
}
