import { ItemUtils } from '#data/item/ItemUtils';
import { Badges } from '#data/redpoint/badges';
import { RPPathMgr } from '#data/redpoint/RPPathMgr';
import { eRpSkinType } from '#data/redpoint/RPTree';
import { EFnId } from '#framework/enums/EFnId';
import { CmdCode } from '#protocol/codes';
import { DressProxy } from './DressProxy';
import type { Suit } from './DressRefs';
import { DressSuitUtil } from './DressSuitUtil';

const { NewClothing, NewClothingBc, ClickNewClothing, ClothingLevelInfo } = CmdCode;
const { ClothingSuitInfoList, ClothingSuitActiveBc, ClothingSuitReward, SuitLevelInfo, SuitLevelUp, SuitStageUp } =
  CmdCode;

const basePath = (): string => RPPathMgr.fnId2(EFnId.leaf, EFnId.LEAF_CLOTHES);
const SUITS = RPPathMgr.fnId(EFnId.Dress_Suit);

type Lights = Record<string, boolean>;

/** Adds the parent badge, with the key 0. It is shown if any of the other badges is shown. */
const withAny = (lights: Lights): Lights => ({ ...lights, 0: Object.values(lights).includes(true) });

const suitBadges = (...steps: readonly (readonly [step: string, isLit: (suit: Suit) => boolean])[]): Lights =>
  withAny(
    Object.fromEntries(
      DressProxy.re
        .getMySuit()
        .flatMap((suit) =>
          steps.map(([step, isLit]) => [`${suit.suitTypeRefId}.${suit.refId}${step}`, isLit(suit)] as const),
        ),
    ),
  );

const duplicateBadges = (): Lights =>
  withAny(
    Object.fromEntries(
      DressProxy.re
        .getTypeList()
        .map(({ refId }) => [
          refId,
          DressProxy.re.getMyClothesByType(refId).some((piece) => ItemUtils.getResItemNum(piece.refId) > 1),
        ]),
    ),
  );

/** Badges of the wardrobe: for duplicate clothes, and for suits that can be upgraded or have an unclaimed reward. */
class DressCtrl extends Badges {
  constructor() {
    super({
      fnId: EFnId.leaf,
      below: basePath,
      on: [
        NewClothingBc,
        ClothingLevelInfo,
        ClothingSuitInfoList,
        ClothingSuitActiveBc,
        ClothingSuitReward,
        SuitLevelInfo,
        SuitLevelUp,
        SuitStageUp,
      ],
      // Check the badges after each change in the bag: the upgrade of a suit can cost any item.
      bag: true,
      lights: {
        'box.decompose': duplicateBadges,
        [`${SUITS}.Reward`]: () => suitBadges(['', DressSuitUtil.hasRP]),
        [SUITS]: () => suitBadges(['.lv', DressSuitUtil.canLevelUp], ['.stage', DressSuitUtil.canStageUp]),
      },
    });
  }

  getDressSuitBasePath(): string {
    return this.path(SUITS);
  }

  getDressBoxPath(): string {
    return this.path('box');
  }
}

export const dressCtrl = new DressCtrl();

/** Badge for clothes that the player hasn't looked at yet. */
export const newClothesBadge = new Badges({
  fnId: EFnId.leaf,
  below: basePath,
  on: [NewClothing, NewClothingBc, ClickNewClothing],
  skin: eRpSkinType.newType,
  lights: { new: () => DressProxy.re.checkHasNewClothes() },
});
