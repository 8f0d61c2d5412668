import { CommonName, CommonProxy } from '#data/player/CommonProxy';
import { GlobalData } from '#data/player/GlobalData';
import { FunctionOpenRefMgr } from '#data/ref/tables/CommonRefs';
import { PrivilegeType } from '#features/payments/privilege/PrivilegeRules';
import { SoulmateProxy } from '#features/story/soulmate/SoulmateProxy';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { CGuideUid } from '#framework/enums/guide';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import { TimerUtils } from '#framework/util/TimerUtils';
import { view } from '#framework/view/view';
import { pushView } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { GlobalTalentCityViewUI } from '#ui/globalTalent/GlobalTalentCityView';
import { GlobalTalentProxy } from '../GlobalTalentProxy';
import { type GlobalTalentCityRef, GlobalTalentCityRefMgr, GlobalTalentRefMgr } from '../GlobalTalentRefs';
import { btnBuyClickHandler } from './gifts';

/** Shows one city with its soulmate and the player's friends there. The argument is the city's id. */
export class GlobalTalentCityView extends view(GlobalTalentCityViewUI, eOpenRefId.globalTalent)<number> {
  private city: GlobalTalentCityRef = GlobalTalentCityRefMgr.it.getRefs()[0]!;

  protected override listens(): EventHandlers {
    const { GlobalTalentList, GlobalTalentUnlockBc, GlobalTalentGift, GlobalTalentFocus } = CmdCode;
    const { GlobalTalentChangeSoulMate, GlobalTalentLevelReward, GlobalTalentBuyGiftStrength } = CmdCode;
    return {
      ...onAny([GlobalTalentList, GlobalTalentUnlockBc, GlobalTalentGift, GlobalTalentFocus], this.refresh),
      ...onAny([GlobalTalentChangeSoulMate, GlobalTalentLevelReward, GlobalTalentBuyGiftStrength], this.refresh),
      [CmdCode.SoulmateIntimacyInfoBc]: this.refresh,
    };
  }

  private get open(): readonly GlobalTalentCityRef[] {
    return GlobalTalentCityRefMgr.it.getRefs().filter((city) => GlobalData.player.level >= city.unlockLevelRefId);
  }

  protected override onInitUI(): void {
    const { ui } = this;
    ui.imgLeftArrow.clickHandler = () => this.go(-1);
    ui.imgRightArrow.clickHandler = () => this.go(1);
    ui.btnFollow.on('click', this, () => pushView(ui.btnFollow, 'GlobalTalentFollowDialog'));
    ui.btnAdd.on('click', this, btnBuyClickHandler);
    ui.btnSoulmate.on('click', this, () => {
      const { soulMateRefId } = this.city;
      if (!SoulmateProxy.re.getSoulmateInfo(soulMateRefId)) gameHooks.showTips(Language.y105);
      else pushView(ui.btnSoulmate, 'SoulmatePlayerMainDialog', [soulMateRefId, GlobalTalentCityView.NAME]);
    });
    this.isGuideReady = true;
  }

  override collectGuideNode(): void {
    this.setGuideUI(CGuideUid.uid112, () => this.ui.list.getCell(0)?.btnGive);
  }

  protected override updateUI(): void {
    this.show(GlobalTalentCityRefMgr.it.getGlobalTalentCityRefById(this.args) ?? this.city);
  }

  /** Shows the next or previous unlocked city. Wraps around at the ends of the list. */
  private go(step: number): void {
    const { open } = this;
    this.show(open.at((open.indexOf(this.city) + step) % open.length) ?? this.city);
  }

  private show(city: GlobalTalentCityRef): void {
    const { ui } = this;
    this.city = city;
    ui.imgGround.skin = `ui/globalTalent/land_${city.refId}.png`;
    ui.imgSoulMate.skin = `ui/globalTalent/junshan_img_${city.soulMateRefId}big.png`;
    ui.privilegeCell.update(PrivilegeType.post);
    this.refresh();
    void GlobalTalentProxy.re.sendGlobalTalentList();
    const key = CommonName.GlobalTalentCity + city.refId;
    const { re } = CommonProxy;
    if (re.getIsDayFirst(key)) void re.sendPlayerAppendInfoSave(key, `${TimerUtils.serverTime}`, true);
  }

  private refresh(): void {
    const { ui, city } = this;
    const hasChoice = this.open.length > 1;
    ui.imgLeftArrow.visible = hasChoice;
    ui.imgRightArrow.visible = hasChoice;
    ui.lbCity.text = city.name;
    ui.lbDesc.text = city.desc;
    ui.lblName.text = city.master;
    ui.lbIntimacy.text = `${Language.p674}:${MathUtil.brief(GlobalTalentProxy.re.intimacyIn(city.refId))}`;
    ui.list.array = GlobalTalentRefMgr.it.getGlobalTalentRefByCity(city.refId).sort((a, b) => a.sort - b.sort);
    this.showDouble();
  }

  /** Advertises the game feature that doubles the effect of gifts, until the player unlocks that feature. */
  private showDouble(): void {
    const { imgFuncOpen, lblFuncOpen } = this.ui;
    const fn = eOpenRefId.GlobalTalentDouble;
    const row = FunctionOpenRefMgr.it.getFunctionOpenRefById(fn);
    imgFuncOpen.visible = gameHooks.functionClosed(fn) !== '' && !gameHooks.hideRecharge();
    lblFuncOpen.text = row ? row.desc + row.name : '';
  }
}
