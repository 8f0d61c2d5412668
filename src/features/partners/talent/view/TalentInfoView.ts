import { RPMgr } from '#data/redpoint/RPMgr';
import { RPPathMgr } from '#data/redpoint/RPPathMgr';
import { eRpSkinType } from '#data/redpoint/RPTree';
import { getConstantRefValue } from '#data/ref/constants';
import type { Node } from '#engine/Node';
import type { PointerEvent } from '#engine/Stage';
import { FightUtil } from '#features/partners/fight/FightUtil';
import { Second } from '#framework/constants';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { CGuideUid } from '#framework/enums/guide';
import { eBATTLE } from '#framework/enums/talents';
import { EventCenter } from '#framework/facade/EventCenter';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { gameHooks } from '#framework/hooks';
import { GetWayMgr } from '#framework/jump/GetWayMgr';
import { Language } from '#framework/Language';
import { Global } from '#framework/util/Global';
import { MathUtil } from '#framework/util/MathUtil';
import { view } from '#framework/view/view';
import { CommonLabelEffectScript } from '#kit/script/CommonLabelEffectScript';
import { pushView, submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { TalentInfoViewUI } from '#ui/talent/TalentInfoView';
import { RPTalentPath } from '../RPTalentPath';
import type { TalentInfoVO } from '../TalentInfoVO';
import { TalentProxy } from '../TalentProxy';
import { TalentUtil } from '../TalentUtil';
import type { TalentInfoFreeItem } from './item/TalentInfoFreeItem';
import type { TalentInfoOnBattleItem } from './item/TalentInfoOnBattleItem';
import { leaveLineUp } from './leaveLineUp';

declare module '#framework/facade/EventMap' {
  interface EventMap {
    /** Sent when the player taps a vacant line-up position to choose a partner for it. */
    [NotifyName.TALENT_ON_BATTLE]: undefined;
  }
}

/** Index of the last line-up position that is visible before the list scrolls. */
const LAST_VISIBLE_INDEX = 3;
/** The tutorial points to the first partner outside the line-up whose level is lower than this value. */
const BEGINNER_LEVEL = 20;

/** Overview of all partners: the line-up, the player's other partners, and those that the player doesn't have yet. */
export class TalentInfoView extends view(TalentInfoViewUI, eOpenRefId.talent) {
  private showsJoinButtons = false;
  private showsTraining = false;
  private freePosition = -1;

  protected override listens(): EventHandlers {
    const {
      TalentList,
      TalentActiveBc,
      TalentOnBattle,
      TalentOnBattleBc,
      TalentReset,
      VehiclePutOnOrTakeOff,
      PlayerBc,
    } = CmdCode;
    return {
      ...onAny([TalentList, TalentActiveBc, TalentReset, VehiclePutOnOrTakeOff, PlayerBc], this.updateUI),
      ...onAny([TalentOnBattle, TalentOnBattleBc], this.onLineUpChange),
      ...onAny([NotifyName.TALENT_ORDER_UPGRADE, NotifyName.FUC_OPEN_NEW], this.updateUI),
      [NotifyName.FIGHT_ATTR_CHANGE]: this.updateUI,
      // Update the token counts: the player can get tokens in views on top of this one.
      [CmdCode.ItemBc]: this.showRecruits,
      [NotifyName.TALENT_ON_BATTLE]: this.toggleJoinButtons,
    };
  }

  protected override onInitUI(): void {
    const { ui } = this;
    ui.labFight.addScript(CommonLabelEffectScript);
    ui.listBattle.renderHandler = (cell: TalentInfoOnBattleItem, index: number) => this.drawPlace(cell, index);
    ui.listFree.renderHandler = (cell: TalentInfoFreeItem) => this.drawFree(cell);
    ui.listBattle.tapHandler = (place, cell) => this.tapPlace(place, cell);
    ui.listFree.tapHandler = ({ talentRefId: id }, cell) => {
      if (!this.showsTraining) pushView(cell, 'TalentBattleInfoDialog', [id, eBATTLE.upper]);
    };
    for (const [button, way] of [
      [ui.btnBook, eOpenRefId.talentBook],
      [ui.btnGuard, eOpenRefId.Zodiac],
      [ui.btnRecruit, eOpenRefId.talentRecruit],
    ] as const) {
      button.clickHandler = (tap: PointerEvent) => GetWayMgr.it.pushMediatorOfIdWithoutArgs(way, tap);
    }
    this.setGuideUI(CGuideUid.uid54, () => ui.listFree.getCell(this.firstBeginner));
    this.setGuideUI(CGuideUid.uid56, () => {
      ui.listBattle.scrollTo(0);
      return ui.listBattle.getCell(0);
    });
    ui.timerLoop(Second, () => this.lightRecruit());
    RPMgr.setNode(ui.btnBook, RPTalentPath.bookBasePath());
    RPMgr.setNode(ui.btnGuard, RPTalentPath.zodiacBasePath(), undefined, { skinType: eRpSkinType.upType });
    ui.boxTraining.bind({
      get: () => this.showsTraining,
      set: (isOn) => {
        this.showsTraining = isOn;
        this.updateUI();
      },
    });
  }

  protected override updateUI(): void {
    const { ui } = this;
    const places = TalentUtil.battleTalents(true);
    const free = TalentUtil.battleTalents(false);
    const isOpen = (fnId: number): boolean => gameHooks.functionClosed(fnId) === '';
    ui.btnBook.visible = isOpen(eOpenRefId.talentBook);
    ui.btnGuard.visible = isOpen(eOpenRefId.Zodiac);
    ui.btnRecruit.visible = isOpen(eOpenRefId.talentRecruit);
    this.lightRecruit();
    ui.boxTraining.visible = isOpen(eOpenRefId.talentTraining);
    ui.boxTop.visible = isOpen(eOpenRefId.talentFormation);
    if (free.length === 0) this.showsJoinButtons = false;
    // Unbind all badges: the cells may show other partners now.
    for (const id of TalentProxy.re.getTalentRefIds()) RPMgr.removeNode(RPTalentPath.talentPath(id), false);
    for (const index of places.keys()) RPMgr.removeNode(RPTalentPath.talentFreePath(index), false);
    ui.listBattle.array = places;
    this.scrollToFreePosition(places.findIndex(({ talentRefId }) => talentRefId === 0 && free.length > 0));
    ui.labBattle.text = `${places.filter(({ talentRefId }) => talentRefId > 0).length}/${places.filter(({ talentRefId }) => talentRefId >= 0).length}`;
    ui.labName.text = free.length > 0 ? Language.p772 : Language.p773;
    ui.listFree.visible = free.length > 0;
    ui.listFree.array = free;
    ui.listChannel.visible = free.length === 0;
    ui.listChannel.array = free.length === 0 ? getConstantRefValue('talentAcquisition').split(',') : [];
    this.showRecruits();
    this.showPower();
  }

  private showRecruits(): void {
    const recruits = TalentUtil.showAllTalents(true);
    this.ui.boxFragment.visible = recruits.length > 0;
    this.ui.listRecruit.array = recruits;
  }

  /** Copies the state of the city's recruiting badge to this view's button. Called every second. */
  private lightRecruit(): void {
    RPMgr.setIcon(RPMgr.isShow(RPPathMgr.prePath(eOpenRefId.talentRecruit)), this.ui.btnRecruit);
  }

  /** Called when a partner has joined or left the line-up. Hides the buttons for joining. */
  private onLineUpChange(): void {
    this.showsJoinButtons = false;
    this.updateUI();
  }

  /**
   * Scrolls to the first vacant line-up position. Does nothing if the position is still the same, so that updates don't
   * disturb the player's own scrolling.
   */
  private scrollToFreePosition(index: number): void {
    if (index === this.freePosition) return;
    this.freePosition = index;
    this.ui.listBattle.scrollTo(Global.isTaskGuide ? 0 : Math.max(0, index - LAST_VISIBLE_INDEX));
  }

  private get firstBeginner(): number {
    return TalentUtil.battleTalents(false).findIndex(({ level }) => level < BEGINNER_LEVEL);
  }

  private showPower(): void {
    const power = FightUtil.getTotalTalentPower();
    this.ui.labFight.text = Language.Lang.l20 + MathUtil.brief(power);
    this.ui.labFight.getScript(CommonLabelEffectScript).updateNumber(power);
  }

  private drawPlace(cell: TalentInfoOnBattleItem, index: number): void {
    const id = cell.dataSource.talentRefId;
    cell.showTraining(this.showsTraining);
    RPMgr.setNode(cell, id > 0 ? RPTalentPath.talentPath(id) : RPTalentPath.talentFreePath(index));
    cell.boxClose.clickHandler = (tap: PointerEvent) => {
      tap.stopPropagation();
      leaveLineUp(cell.boxClose, id);
    };
  }

  /**
   * Handles a tap on a line-up position. Taps on partners have no effect while the cards show the training progress.
   */
  private tapPlace({ talentRefId: id, unlockString }: TalentInfoVO, cell: Node): void {
    // Remove the line break: the text has two lines on the card, but only one in a tip.
    if (id < 0) gameHooks.showTips(Language.p747 + unlockString.replace(/\s/g, ''));
    else if (id === 0) EventCenter.event(NotifyName.TALENT_ON_BATTLE);
    else if (!this.showsTraining) pushView(cell, 'TalentBattleInfoDialog', [id, eBATTLE.lower]);
  }

  private drawFree(cell: TalentInfoFreeItem): void {
    const id = cell.dataSource.talentRefId;
    cell.showTraining(this.showsTraining);
    cell.showBattleBtn(this.showsJoinButtons);
    RPMgr.setNode(cell, RPTalentPath.talentPath(id));
    cell.btnBattle.clickHandler = (tap: PointerEvent) => {
      tap.stopPropagation();
      void submit(cell.btnBattle, () => TalentProxy.re.sendTalentOnBattle(id, true));
    };
  }

  private toggleJoinButtons(): void {
    if (TalentUtil.battleTalents(false).length === 0) {
      gameHooks.showTips(Language.Lang.lb73);
      return;
    }
    this.showsJoinButtons = !this.showsJoinButtons;
    this.updateUI();
  }
}
