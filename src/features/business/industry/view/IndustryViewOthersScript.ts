/*
 * Makes the inherited room logic answer from `shops` by overriding its lookups. `shops` has no
 * initial value, so it must be assigned before any of these getters is read. Missing entries turn
 * into neutral values such as 0 or an empty list instead of errors.
 */
import { clock } from '#engine/Clock';
import { IndustryProxy } from '#features/business/building/IndustryProxy';
import type { OtherPlayerShops } from '#features/people/friend/FriendProxy';
import type { EventHandlers } from '#framework/facade/EventMap';
import { CmdCode } from '#protocol/codes';
import { IndustrySceneScript } from './IndustrySceneScript';

/** Fills the room of another player's shop. Set `shops` to that player's data, then call `flush` to fill the room. */
export class IndustryViewOthersScript extends IndustrySceneScript {
  static override readonly NAME = 'IndustryViewOthersScript';

  shops!: OtherPlayerShops;

  protected override listens(): EventHandlers {
    // Wait until `IndustryViewOthers` has added the new flower to `shops`.
    const soon = (): void => clock.frameOnce(3, this, this.showFlowers);
    // Doesn't merge in the handlers of the base class, so this command is the only one this method
    // registers.
    return { [CmdCode.BuildingFlowerSend]: soon };
  }

  /**
   * 0 if the player's list has no entry for this shop, or an entry without `baseInfo`.
   */
  override get level(): number {
    return this.shops.industry.find(({ baseInfo }) => baseInfo?.refId === this.industryRefId)?.baseInfo?.level ?? 0;
  }
  override getSlotFurnitureId(slot: number): number {
    return this.shops.slotInfo.find(({ furnitureSlotId }) => furnitureSlotId === slot)?.furnitureRefId ?? 0;
  }
  override get myself(): boolean {
    return false;
  }
  override get isBuyLuckyCat(): boolean {
    return this.shops.catInfo.some(
      ({ buildingRefId, catLevel }) => buildingRefId === this.industryRefId && catLevel > 0,
    );
  }
  override getBellPos(): readonly number[] {
    return [];
  }
  /**
   * Counts the effects that `getIndustryEffects` returns for this shop from the other player's
   * records.
   */
  override getEffectNum(): number {
    const flowers = IndustryProxy.re.getFlowerInfoVO();
    return flowers.getIndustryEffects(this.industryRefId, this.shops.effectInfo).length;
  }
}
