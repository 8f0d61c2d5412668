import { ItemVO } from '#data/item/ItemVO';
import { ItemComposeRefMgr } from '#data/ref/tables/ItemRefs';
import type { CommonUse1Args } from './view/CommonUse1Dialog';
import type { ItemInfoArgs } from './view/ItemInfoDialog';
import type { RecoveryArgs } from './view/ItemRecoveryDialog';
import type { SelectOrderArgs } from './view/ItemSelectOrderDialog';
import type { TrainingArgs } from './view/ItemTrainingUseDialog';
import type { ItemUseArgs } from './view/ItemUseDialog';

const MONEY = 100001;
const DIAMONDS = 100002;
const GOLD_CARD = 200012;
const GIFT = 200303;
const TEA = 200305;
const MIRROR = 200313;

const card = (): ItemVO => new ItemVO(GOLD_CARD, 3);

export const sampleViewArguments = {
  CommonUse1Dialog: (): CommonUse1Args => [GOLD_CARD, 0, [MONEY, DIAMONDS]],
  ItemChooseGiftDialog: () => [GIFT],
  ItemCloseBranchDialog: () => [new ItemVO(MIRROR, 1)],
  ItemComposeDialog: () => [ItemComposeRefMgr.it.getItemComposeRefById(3)],
  ItemFlowerUseDialog: () => [77, '小满'],
  ItemInfoDialog: (): ItemInfoArgs => [card(), true],
  ItemRecoveryDialog: (): RecoveryArgs => [[new ItemVO(TEA, 3), new ItemVO(MIRROR, 1)], () => {}],
  ItemSelectOrderDialog: (): SelectOrderArgs => [[3, 1, 0, 2], () => {}],
  ItemTrainingUseDialog: (): TrainingArgs => [card(), 1, 2],
  ItemUseDialog: (): ItemUseArgs => [card()],
};
