import { ItemVO } from '#data/item/ItemVO';
import { WishTreeCostType } from '#protocol/net';
import { TalentRecruitProxy } from './TalentRecruitProxy';

const { TypeTicket, TypePoint, PointId } = TalentRecruitProxy;
const YUNZHOU = 104;

const ten = (): ItemVO[] => [
  ...[YUNZHOU, 102, 102, 105].map((id) => new ItemVO(id, 1)),
  ...[300107, 300103, 300106, 300101, 300109, 300113].map((id, i) => new ItemVO(id, 4 + i)),
];

export const sampleViewArguments = {
  'TalentRecruitView:points': () => TypePoint,
  TalentRecruitEffectView: () => [YUNZHOU],
  'TalentRecruitEffectView:violet': () => [102],
  TalentRecruitPreviewView: () => [YUNZHOU],
  TalentRecruitResultView: () => [TypeTicket, WishTreeCostType.TenSummon, [new ItemVO(PointId, 100)], ten()],
  'TalentRecruitResultView:one': () => [TypeTicket, WishTreeCostType.OnceSummon, [], ten().slice(0, 1)],
};
