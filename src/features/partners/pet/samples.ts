import { ItemVO } from '#data/item/ItemVO';
import { WishTreeCostType } from '#protocol/net';
import { PetProxy } from './PetProxy';
import { PetRefMgr } from './PetRefs';
import { PetUtil } from './PetUtil';

const [HEN, RABBIT, CAT, DOG, PARROT, DEER, FOX] = [212071, 212072, 212073, 212074, 212075, 212076, 212077];
const [FOOD, STONE] = [200115, 200116];

const stray = { uniqueId: 0, itemRefId: CAT, level: 3, talentRefId: 0, breakLevel: 0 };
const detail = (type: number) => () => {
  const [pet = stray] = PetProxy.re.getAllPet();
  return [type, PetRefMgr.it.getPetRefById(pet.itemRefId), pet];
};
const firstPet = () => PetProxy.re.getAllPet()[0]?.uniqueId ?? 0;

/**
 * Returns the id of a pet with at least one star, for the popup about new stars. Adds the star if necessary: new
 * players can't afford one.
 */
function starredPet(): number | bigint {
  const [pet] = PetProxy.re.getAllPet();
  if (pet) pet.breakLevel ||= 1;
  return pet?.uniqueId ?? 0;
}

const ten = (): ItemVO[] =>
  [FOX, FOOD, CAT, HEN, STONE, RABBIT, PARROT, DOG, FOOD, DEER].map((id) => new ItemVO(id, 1));

export const sampleViewArguments = {
  PetListView: () => [101, () => {}],
  PetDetailView: detail(PetUtil.PetDetailTypeUpgrade),
  'PetDetailView:soul': detail(PetUtil.PetDetailTypeInject),
  'PetDetailView:stars': detail(PetUtil.PetDetailTypeBreak),
  PetPreviewView: () => [PetUtil.PetDetailTypeInfo, PetRefMgr.it.getPetRefById(CAT)],
  PetInjectSucView: firstPet,
  PetBreakSucView: starredPet,
  PetLotteryResultView: () => [WishTreeCostType.TenSummon, ten(), true],
  'PetLotteryResultView:hatching': () => [WishTreeCostType.TenSummon, ten()],
  'PetLotteryResultView:one': () => [WishTreeCostType.OnceSummon, [new ItemVO(CAT, 1)], true],
};
