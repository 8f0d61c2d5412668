import { ClothingSuitRefMgr } from '#features/wardrobe/dress/DressRefs';
import { FashionCompetitionProxy } from './FashionCompetitionProxy';

const TIME = '本期时间：01月05日-01月11日';

async function loadCompetition(): Promise<void> {
  await FashionCompetitionProxy.re.sendCmdFashionCompetitionInfoReqMsg();
}

export const sampleViewArguments = {
  FashionCompetitionView: loadCompetition,
  FashionCompetitionLikeView: () => [1],
  FashionCompetitionRankView: () => [1, 3, '花灯初上', TIME],
  'FashionCompetitionRankView:friends': () => [2, 3, '花灯初上', TIME],
  FashionCompetitionRecommendDialog: () => [
    ClothingSuitRefMgr.it.getClothingSuitRefById(101)!.clothingRefIds.join(','),
  ],
};
