/*
 * Fills the position list of the panel that owns this script and handles its auto-assign button.
 * The shop is looked up anew from the panel's `dataSource` on each access, so that id must be set
 * before `flush` runs. The commands in `listens` lead back to `flush`, which hands the current
 * positions to the list, and the render handler then fills the boxes. Auto-assign ranks the
 * partners, gets a plan of places to empty and fill, sends the requests and reports the change of
 * income.
 */
import { BuildingProxy } from '#features/business/building/BuildingProxy';
import type { IndustryInfoVO } from '#features/business/building/IndustryInfoVO';
import { bindPartnerPosition } from '#features/business/building/view/bindPartnerPosition';
import { BuildingMakeSpeedItem } from '#features/business/building/view/item/BuildingMakeSpeedItem';
import { FightUtil } from '#features/partners/fight/FightUtil';
import { TalentProxy } from '#features/partners/talent/TalentProxy';
import type { ItemTalentBox } from '#features/partners/talent/view/item/ItemTalentBox';
import { eEVENT_ITEM_TALENT_TYPE, eUP_AND_DOWN } from '#framework/enums/buildings';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { SMediator } from '#framework/view/SMediator';
import { submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { planSeating } from '../SeatingRules';
import type { IndustrySettle } from './IndustrySettle';

declare module '#framework/facade/EventMap' {
  interface EventMap {
    [NotifyName.IndustrySettleClose]: undefined;
  }
}

/** Shows the four partner positions of a shop. A button assigns the best partners automatically. */
export class IndustrySettleScript extends SMediator {
  static override readonly NAME: string = 'IndustrySettleScript';

  protected override listens(): EventHandlers {
    const { BuildingLevelUp, IndustryTalentOpera, ResetIndustry, IndustryInfoBc } = CmdCode;
    return onAny([BuildingLevelUp, IndustryTalentOpera, ResetIndustry, IndustryInfoBc], this.flush);
  }

  private get panel(): IndustrySettle {
    return this.owner as IndustrySettle;
  }
  private get shop(): IndustryInfoVO {
    return BuildingProxy.re.getIndustryInfoVO(this.panel.dataSource)!;
  }

  override onRegister(): void {
    const { btnAuto, listCharacter } = this.panel;
    btnAuto.clickHandler = () => this.seatBest();
    listCharacter.renderHandler = (box: ItemTalentBox, index: number) => {
      bindPartnerPosition(box, this.panel.dataSource, index);
      box.setData(this.shop.talentInfo[index]!, eEVENT_ITEM_TALENT_TYPE.building);
    };
  }

  flush(): void {
    this.panel.listCharacter.array = this.shop.talentInfo;
  }

  override onRemove(): void {
    this.sendNotification(NotifyName.IndustrySettleClose);
  }

  /** Assigns the best partners to this shop. Ignores partners who work in another shop or city. */
  private seatBest(): void {
    const { dataSource: building, btnAuto } = this.panel;
    const worth = (id: number): number => FightUtil.getTalentDollarProfit(building, id);
    TalentProxy.re.isBuilding();
    // Partners already in this shop stay in the ranking, so they compete with the free ones. For
    // shop 3, `buildingRefId` 0 or 3 passes and 5 drops out. The highest profit comes first.
    const ranked = TalentProxy.re.talentInfoVOs
      .filter(({ buildingRefId, oldCityIndex }) => [0, building].includes(buildingRefId) && oldCityIndex === 0)
      .map(({ talentRefId }) => talentRefId)
      .sort((a, b) => worth(b) - worth(a));
    const { leave, sit } = planSeating(this.shop.talentInfo, ranked);
    // An empty plan means that no request is needed. The tip then depends on whether there was any
    // candidate at all.
    if (leave.length + sit.length === 0) {
      gameHooks.showTips(ranked.length > 0 ? Language.bestAreSeated : Language.nobodyToSeat);
      return;
    }
    const { up, down } = eUP_AND_DOWN;
    // Read before the requests go out, because they change the total that `after` is compared
    // with.
    const before = FightUtil.getBuildingTotalDollarProfit();
    void submit(btnAuto, async () => {
      // The requests start in array order, dismissals first, without waiting for each other. If
      // one rejects, the income comparison below is skipped.
      await Promise.all([
        ...leave.map((place) => BuildingProxy.re.sendIndustryTalentOpera(building, place, down)),
        ...sit.map((place) => BuildingProxy.re.sendIndustryTalentOpera(building, place, up)),
      ]);
      // Show the total change of income after all partners have been assigned or dismissed.
      const after = FightUtil.getBuildingTotalDollarProfit();
      if (after !== before) new BuildingMakeSpeedItem().setData(before, after, Language.p541);
    });
  }
}
