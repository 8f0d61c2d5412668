import { RPMgr } from '#data/redpoint/RPMgr';
import { getConstantRefNumber } from '#data/ref/constants';
import { ShopProxy } from '#features/goods/shop/ShopProxy';
import { BARGAIN_STALLS } from '#features/guilds/guildBargain/badges';
import { bargainEnd } from '#features/guilds/guildBargain/GuildBargainGiftRefMgr';
import { GuildBargainProxy } from '#features/guilds/guildBargain/GuildBargainProxy';
import { GuildNoctivagantProxy } from '#features/guilds/guildNoctivagant/GuildNoctivagantProxy';
import { OpenMgr } from '#features/town/funcOpen/OpenMgr';
import { InvestProxy } from '#features/trade/invest/InvestProxy';
import { eGameServerMsgRefId } from '#framework/enums/chat';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { eShopId } from '#framework/enums/shops';
import { eBackgroundMusic } from '#framework/enums/views';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import { StringUtil } from '#framework/util/StringUtil';
import { TimerUtils } from '#framework/util/TimerUtils';
import { ViewMgr } from '#framework/view/ViewMgr';
import { view } from '#framework/view/view';
import { featureTarget, type Spot } from '#kit/cell/Spot';
import { EffectHelper } from '#kit/effect/EffectHelper';
import { MusicManager } from '#kit/sound/MusicManager';
import { UIHelper } from '#kit/UIHelper';
import { pushView } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { InvestState } from '#protocol/net';
import { GuildMainViewUI } from '#ui/guild/GuildMainView';
import { guildConstructionBadges, guildCtrlFn, guildSkillBadges, isGuildBossUnlocked } from '../badges';
import { GuildMainShowVO } from '../GuildMainShowVO';
import { GuildProxy } from '../GuildProxy';
import { showCentredText } from './showCentredText';

/** Position of the light effect on a bargain stall, in pixels. */
const EFFECT_POSITION = { x: 17, y: 60 };

/** Main view of the player's guild, with an entry point for each guild feature. */
export class GuildMainView extends view(GuildMainViewUI, eOpenRefId.guild)<
  readonly [from?: string, kind?: eGameServerMsgRefId] | undefined
> {
  /** Kind of the chat message whose link opened this view. Decides which view opens next, and is then cleared. */
  private kind: eGameServerMsgRefId | undefined;

  protected override listens(): EventHandlers {
    const { GuildInfo, GuildChangeBaseInfo, GuildChangeBaseInfoBc, GuildProcessApply, GuildKickMember } = CmdCode;
    const { ItemBc, FuncOpenBc, GuildMemberList, GuildSkillList } = CmdCode;
    const { guildBossTips, guildConstructTips } = eGameServerMsgRefId;
    return {
      ...onAny([GuildInfo, GuildChangeBaseInfo, GuildChangeBaseInfoBc, GuildProcessApply, GuildKickMember], this.show),
      ...onAny([ItemBc, FuncOpenBc, GuildMemberList, GuildSkillList, NotifyName.CmdGuildMemberTypeBC], this.show),
      ...onAny([CmdCode.GuildBargainActivityInfo, CmdCode.GuildBargainActivityBc], this.showBargains),
      ...onAny([CmdCode.InvestInfo, CmdCode.InvestStateBc], this.showWar),
      [NotifyName.Noctivagant_Opening]: this.showNight,
      [CmdCode.GuildBossList]: () => this.leadOn(guildBossTips, 'GuildDungeonView'),
      [CmdCode.GuildConstructInfo]: () => this.leadOn(guildConstructTips, 'GuildBuildDialog'),
    };
  }

  protected override onInitUI(): void {
    const { ui } = this;
    ui.btnHall.on('click', this, () => pushView(ui.btnHall, 'GuildHallDialog', { tabIndex: 0, isDefaultOpen: true }));
    ui.btnRank.on('click', this, () => pushView(ui.btnRank, 'GuildListRankView'));
    ui.btnShop.visible = !gameHooks.hideRecharge();
    ui.btnShop.on('click', this, () => ShopProxy.re.openShopViewById(eShopId.GuildShop, ui.btnShop));
    ui.imgBadge.on('click', this, () => {
      if (GuildMainShowVO.now()?.isOfficer()) pushView(ui.imgBadge, 'GuildBadgeDialog');
      else UIHelper.showTips(Language.p476);
    });
    this.bindHouses();
    RPMgr.setNode(ui.btnHall, guildCtrlFn.path('HALL'));
    for (const stall of BARGAIN_STALLS) RPMgr.setNode(ui[stall].imgPlate, guildCtrlFn.path(stall));
    MusicManager.ins().playMusicById(eBackgroundMusic.Guild);
  }

  private get houses(): readonly Spot[] {
    const { imgBuild, imgTechnology, imgTrial, imgNoctivagant, imgFeast, imgGuildPublicity, imgInvest } = this.ui;
    return [imgBuild, imgTechnology, imgTrial, imgNoctivagant, imgFeast, imgGuildPublicity, imgInvest];
  }

  private bindHouses(): void {
    const { imgBuild, imgTechnology, imgTrial, imgNoctivagant, imgFeast, imgGuildPublicity, imgInvest } = this.ui;
    const fromLevel = (level: number): string => StringUtil.format(Language.p477, level);
    imgBuild.leadTo({
      enter: () => pushView(imgBuild, 'GuildBuildDialog'),
      badge: guildConstructionBadges.path('BUILD'),
    });
    imgTechnology.leadTo({
      enter: () => pushView(imgTechnology, 'GuildTechnologyDialog'),
      closed() {
        const { open: isOpen, openLevel } = GuildProxy.re.guildSkillIsOpen();
        return isOpen ? '' : fromLevel(openLevel);
      },
      badge: guildSkillBadges.path('TECHNOLOGY'),
    });
    imgTrial.leadTo({
      enter: () => pushView(imgTrial, 'GuildDungeonView'),
      closed: () =>
        isGuildBossUnlocked() ? '' : fromLevel(getConstantRefNumber('GUILD_BOSS_OPEN_TARGET_GUILD_LEVEL')),
      badge: guildCtrlFn.path('TRIAL'),
    });
    imgNoctivagant.leadTo({
      enter: () => pushView(imgNoctivagant, 'GuildNoctivagantMainView'),
      badge: guildCtrlFn.path('NOCTIVAGANT'),
    });
    imgFeast.leadTo(featureTarget(eOpenRefId.guildFeast, guildCtrlFn.path('Feast')));
    imgGuildPublicity.leadTo(featureTarget(eOpenRefId.guildPublicity, guildCtrlFn.path('publicity')));
    const gate = featureTarget(eOpenRefId.Invest);
    imgInvest.leadTo({
      ...gate,
      closed: () => gate.closed!() || (InvestProxy.re.getInvestInfoVO?.isActOpen() === false ? Language.m195 : ''),
    });
  }

  protected override updateUI(): void {
    this.kind = this.args?.[1];
    this.show();
    this.showNight();
    this.showWar();
    void GuildProxy.re.askAll();
    this.showBargains();
    void GuildBargainProxy.re.sendGuildBargainInfoActivityReqMsg();
  }

  private showNight(): void {
    this.ui.boxNoctivagantOpen.visible = GuildNoctivagantProxy.re.isOpening();
  }

  /** Labels the entry point of the city war during the battle, and while players can claim its rewards. */
  private showWar(): void {
    const { boxInvestTips, lbInvestTips, imgInvest } = this.ui;
    imgInvest.refresh();
    const state = OpenMgr.checkOpenId(eOpenRefId.Invest) ? InvestProxy.re.getInvestInfoVO?.state : undefined;
    boxInvestTips.visible = state === InvestState.show || state === InvestState.fight;
    lbInvestTips.text = state === InvestState.show ? Language.t7 : Language.p180;
  }

  /**
   * Shows a market stall with the remaining time for each running guild bargain, where members lower a price together.
   */
  private showBargains(): void {
    const { timeBargain1, timeBargain2 } = this.ui;
    for (const [i, time] of [timeBargain1, timeBargain2].entries()) {
      const stall = this.ui[BARGAIN_STALLS[i]!];
      const bargain = GuildBargainProxy.re.activity[i];
      const end = bargain ? bargainEnd(bargain) : 0;
      stall.visible = time.visible = end > TimerUtils.serverTime;
      if (stall.visible) EffectHelper.putAtlasEffect('firstCharge/firstRecharge', stall, EFFECT_POSITION);
      stall.clickHandler = bargain ? () => pushView(stall, 'LocalGuildBargainView', [bargain]) : null;
      time.until(end, () => {
        stall.visible = time.visible = false;
      });
    }
  }

  private leadOn(kind: eGameServerMsgRefId, name: 'GuildDungeonView' | 'GuildBuildDialog'): void {
    if (this.kind !== kind) return;
    this.kind = undefined;
    ViewMgr.it.push(name);
  }

  private show(): void {
    const { ui } = this;
    const guild = GuildMainShowVO.now();
    ui.boxTop.visible = guild !== null;
    if (!guild) return;
    for (const house of this.houses) house.refresh();
    const [exp, limit] = [guild.getCurExp(), guild.getExpLimit()];
    ui.imgBadge.skin = guild.getBadgeSkin();
    ui.lbName.text = guild.getName();
    ui.lbId.text = `${Language.guildWords.id} ${guild.getID()}`;
    ui.lbLv.text = `Lv.${guild.getLevel()}`;
    ui.lbJob.text = guild.getJob();
    ui.lbMember.text = `${guild.getMemberCount()}/${guild.getMemberLimitCount()}`;
    ui.lbMakeMoney.text = `${MathUtil.brief(GuildProxy.re.calcGuildMemberMakeMoneySpeed())}/${Language.p159}`;
    showCentredText(ui.lbAnnouncement, guild.getAnnouncement());
    ui.barExp.value = limit ? exp / limit : 1;
    ui.lbExp.text = limit ? `${MathUtil.brief(exp)}/${MathUtil.brief(limit)}` : '';
  }
}
