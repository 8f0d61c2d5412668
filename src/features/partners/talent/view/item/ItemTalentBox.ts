import { BuildingProxy } from '#features/business/building/BuildingProxy';
import type { PositionVO } from '#features/business/building/IndustryInfoVO';
import { FightUtil } from '#features/partners/fight/FightUtil';
import { fightSources } from '#features/partners/fight/fightSources';
import { eEVENT_ITEM_TALENT_TYPE, eUP_AND_DOWN } from '#framework/enums/buildings';
import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import { PathUtil } from '#framework/util/PathUtil';
import { submit } from '#kit/view/tap';
import { ItemTalentBoxUI } from '#ui/talent/item/ItemTalentBox';
import { TalentProxy } from '../../TalentProxy';
import { TalentRefMgr } from '../../TalentRefs';

const { building, talent, randomEvent } = eEVENT_ITEM_TALENT_TYPE;

interface BoxOptions {
  /** Text in place of the partner's portrait, such as the requirement that unlocks a position in a shop. */
  readonly note?: string;
  /** Whether to show a plus sign, because the player can choose a partner for the position. */
  readonly invites?: boolean;
}

/** Box for a partner in a shop, errand or team: a portrait, or a plus sign if the player can choose a partner. */
export class ItemTalentBox extends ItemTalentBoxUI {
  /** Id of the shop whose partner the box shows. Set it before you call `setData`. */
  industryRefId = 0;
  index = 0;
  /** Called when the player taps an unlocked position of a shop, to choose a partner for it. */
  appoint: ((position: PositionVO) => void) | null = null;

  private position: PositionVO | null = null;
  private type: eEVENT_ITEM_TALENT_TYPE | null = null;

  constructor() {
    super();
    this.on('click', this, this.tap);
  }

  // Partner positions in shops

  setData(position: PositionVO, type: eEVENT_ITEM_TALENT_TYPE): void {
    const { refId, unlock, notUnlockString } = position;
    const isTaken = refId > 0;
    this.position = position;
    this.type = type;
    this.show(refId, this.orderOf(refId), { invites: unlock && !isTaken, note: unlock ? '' : notUnlockString });
    this.labName.text = `${MathUtil.brief(FightUtil.getTalentDollarProfit(this.industryRefId, refId))}/${Language.p159}`;
    this.imgNameBg.visible = isTaken;
    this.showRedPoint(
      isTaken
        ? FightUtil.getHigherProfitTalent(this.industryRefId, refId)
        : unlock && fightSources.partners.idle().length > 0,
    );
  }

  setMakeMoney(position: PositionVO): void {
    this.setData(position, building);
    this.imgNameBg.visible = false;
  }

  showRedPoint(isOn: boolean): void {
    this.imgRed.visible = isOn;
  }

  /** Shows or hides the icon for removing the partner from the shop. Vacant positions never show the icon. */
  showClose(isOn: boolean): void {
    this.imgClose.visible = isOn && (this.position?.refId ?? 0) > 0;
  }

  // Positions for errands

  initializationBuildingRandomEvent(): void {
    this.type = randomEvent;
    this.show(0, 0, { invites: true });
  }

  setBuildingRandomEvent(position: PositionVO): void {
    this.type = randomEvent;
    this.position = position;
    this.show(position.refId, this.orderOf(position.refId));
  }

  // Positions in teams

  /** Shows a partner in the team of a factory or raid. `order` is the quality; 0 means the initial quality. */
  setSuperFactory(id: number, order: number): void {
    this.show(id, order, { invites: id <= 0 });
  }

  setMyTalentInfo(id: number): void {
    this.setSuperFactory(id, this.orderOf(id));
  }

  setEnemyTalentInfo({ talentRefId, order }: { readonly talentRefId: number; readonly order: number }): void {
    this.setSuperFactory(talentRefId, order);
  }

  setBaseTalentInfo(id: number, order: number, note = ''): void {
    this.show(id, order, { note });
  }

  setTalentFetters(id: number): void {
    this.setHeadAndQuality(id, 0);
  }

  setHeadAndQuality(talentId: number, order: number): void {
    const row = TalentRefMgr.it.getTalentRefById(talentId);
    this.labName.text = row?.name ?? '';
    this.imgItem.skin = row ? PathUtil.getPaintingHeadBg({ talentId }) : '';
    this.imgItemQuality.skin = `ui/kit/item${(order || (row?.order ?? 0)) + 1}.png`;
  }

  private orderOf(id: number): number {
    return TalentProxy.re.getTalentInfoVO(id)?.order ?? 0;
  }

  private show(id: number, order: number, { note = '', invites = false }: BoxOptions = {}): void {
    this.setHeadAndQuality(id, order);
    this.imgItem.visible = id > 0;
    this.imgItemQuality.visible = id > 0;
    this.aniAdd.visible = invites;
    this.labLevelUnlock.text = note;
    this.imgNameBg.visible = false;
  }

  /** Whether the box gives way (shrinks) while the player presses it. False if a tap has no effect. */
  override get givesWay(): boolean {
    return super.givesWay && (this.tapAction !== null || this.listeners('click').length > 1);
  }

  /** Action of a tap on the box; null if there is none. Click handlers of a surrounding list aren't included. */
  private get tapAction(): (() => void) | null {
    const { appoint, position, type } = this;
    if (!position || (type !== building && type !== talent)) return null;
    if (!position.unlock) return () => gameHooks.showTips(position.notUnlockString);
    if (type === building) return appoint && (() => appoint(position));
    return position.refId > 0 ? () => this.removePartner(position) : null;
  }

  private tap(): void {
    this.tapAction?.();
    if (this.position?.unlock !== false) AppFacade.it.eventAll(NotifyName.BUILDING_DETAILS_CLEAR_SHAKE);
  }

  private removePartner({ index, refId }: PositionVO): void {
    void submit(this, () =>
      BuildingProxy.re.sendIndustryTalentOpera(this.industryRefId, { index, refId }, eUP_AND_DOWN.down),
    );
  }
}
