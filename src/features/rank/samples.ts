import { CmdRankType } from '#protocol/net';
import { ERankClassifyType } from './RankRefs';

export const samples = {
  IndustryRankDialog: () => [CmdRankType.buildingFurnitureValue1, ERankClassifyType.Industry],
};
