import { ItemUtils } from '#data/item/ItemUtils';
import { GlobalData } from '#data/player/GlobalData';
import { RPMgr } from '#data/redpoint/RPMgr';
import { VipProxy } from '#features/payments/vip/VipProxy';
import { FuncOpenProxy } from '#features/town/funcOpen/FuncOpenProxy';
import { OpenMgr } from '#features/town/funcOpen/OpenMgr';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { AppFacade } from '#framework/facade/AppFacade';
import { Language } from '#framework/Language';
import { countdown } from '#framework/time/countdown';
import { PathUtil } from '#framework/util/PathUtil';
import { StringUtil } from '#framework/util/StringUtil';
import { TimerUtils } from '#framework/util/TimerUtils';
import { UserLocalStore } from '#framework/util/UserLocalStore';
import { showReward } from '#kit/reward/showReward';
import { UIHelper } from '#kit/UIHelper';
import { pushView, submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { GuildPublicityDoingUI } from '#ui/guildPublicity/item/GuildPublicityDoing';
import { guildPublicityCtrl } from '../../badges';
import { GuildPublicityProxy } from '../../GuildPublicityProxy';
import { GuildPublicityConfigRefMgr, type GuildPublicityRef } from '../../GuildPublicityRefs';
import { GuildPublicityState } from '../../PublicityRules';

const { GUILD_PUBLICITY_COUNT } = eCURRENCY_INITIAL_TYPE;
const { guildPublicityOneKey } = eOpenRefId;

/** Shows today's publicity task, for which members advertise the guild in town, and the button that starts a trip. */
export class GuildPublicityDoing extends GuildPublicityDoingUI {
  constructor() {
    super();
    RPMgr.setNode(this.btnStart, guildPublicityCtrl.path('btnStart'));
    AppFacade.it.listen(this, {
      [CmdCode.ItemBc]: () => this.boxStart.visible && this.showCounts(),
      [CmdCode.VipModuleChallengeCountBc]: () => this.boxStart.visible && this.showCounts(),
    });
    this.tickOneKey.bind({
      get: () => this.isOneKey,
      set(on) {
        if (!on || OpenMgr.checkTipsOpen(guildPublicityOneKey)) UserLocalStore.setGuildPublicityState(on);
      },
    });
  }

  private get isOneKey(): boolean {
    const isChosen = UserLocalStore.getGuildPublicityState();
    return isChosen && FuncOpenProxy.re.isOpen(guildPublicityOneKey);
  }

  show(task: GuildPublicityRef): void {
    const { re } = GuildPublicityProxy;
    const isDoing = re.guildPublicityState === GuildPublicityState.DOING;
    const isCoop = re.isGuildPublicityTypeCoop();
    this.lbName.text = task.name;
    this.lbDesc.text = task.desc;
    this.imgTask.skin = PathUtil.getGuildPublicity(task.img);
    this.imgGrade.skin = PathUtil.getGuildPublicity(`shxc_img_pz_0${task.order}`);
    this.btnReward.clickHandler = () => this.showRewards(task);
    this.tickOneKey.refresh();
    this.imgFinish.visible = !isDoing;
    this.boxStart.visible = isDoing;
    this.boxCoop.visible = isDoing && isCoop;
    this.imgAlone.visible = !this.boxCoop.visible;
    this.player3.show(GlobalData.player.playerId);
    if (isDoing) this.showWay(isCoop);
  }

  private showWay(isCoop: boolean): void {
    const { re } = GuildPublicityProxy;
    const partner = re.playerGuildPublicityInfo?.coopPlayer ?? null;
    if (isCoop) {
      this.player1.show(GlobalData.player.playerId);
      this.player2.show(0, partner);
      this.player1.lbName.visible = this.player2.lbName.visible = false;
      this.lbOwn.text = GlobalData.player.nickname;
      this.lbPartner.text = partner?.nickname ?? '';
    }
    const [cost] = re.cost;
    if (cost) {
      this.cost.show(cost);
      this.cost.lbCount.text = StringUtil.format(Language.perRun, cost.count);
    }
    this.btnStart.clickHandler = () => this.start();
    this.showCounts();
  }

  /** Number of free trips left or, if they are used up, of paid trips that the player can still make. */
  private get tripsLeft(): number {
    const { re } = GuildPublicityProxy;
    const used = re.playerGuildPublicityInfo?.freeUseCount ?? 0;
    return re.hasFreeCount() ? re.freeCount - used : ItemUtils.getResItemNum(GUILD_PUBLICITY_COUNT);
  }

  private showCounts(): void {
    const { re } = GuildPublicityProxy;
    const { tripsLeft: left } = this;
    const isFree = re.hasFreeCount();
    const most = isFree ? re.freeCount : (GuildPublicityConfigRefMgr.it.getGuildPublicityConfig()?.costCount ?? 0);
    this.boxCost.visible = !isFree;
    this.lbCountTip.text = isFree ? `${Language.p841}:` : Language.z37;
    this.lbCount.text = left;
    this.lbCount.color = left === 0 ? '#EA4D49' : '#57A74F';
    this.lbCountAll.text = `/${most}`;
    const next = isFree || left >= most ? 0 : VipProxy.re.getModuleLeftRestoreTime(GUILD_PUBLICITY_COUNT);
    const show = (wait: number): void => {
      this.lbRestore.text = wait > 0 ? StringUtil.format(Language.z38, TimerUtils.leftTime(wait)) : '';
    };
    countdown(this.lbRestore, next, show);
  }

  private start(): void {
    const { re } = GuildPublicityProxy;
    if (re.guildPublicityState !== GuildPublicityState.DOING) return;
    if (!re.hasFreeCount()) {
      if (this.tripsLeft <= 0) {
        UIHelper.showTips(Language.p728);
        return;
      }
      if (!ItemUtils.checkAndShowConsumeEnough(re.cost)) return;
    }
    void this.go(this.isOneKey);
  }

  private async go(isOneKey: boolean): Promise<void> {
    const answer = await submit(this.btnStart, () => GuildPublicityProxy.re.sendGuildPublicityStart(isOneKey));
    if (!answer) return;
    const rewards = ItemUtils.server2itemList(answer.reward);
    if (isOneKey) showReward(rewards);
    else UIHelper.showTipsItemRewards(rewards);
  }

  private showRewards({ publicityReward }: GuildPublicityRef): void {
    const itemList = ItemUtils.design2itemList(publicityReward);
    const double = GuildPublicityProxy.re.isGuildPublicityTypeCoop();
    if (itemList.length > 0)
      pushView(this.btnReward, 'CommonRewardPreviewDialog', { desc: Language.z30, itemList, double });
  }
}
