import { CommonName, CommonProxy } from '#data/player/CommonProxy';
import { GlobalData } from '#data/player/GlobalData';
import { RPMgr } from '#data/redpoint/RPMgr';
import type { Node } from '#engine/Node';
import type { PointerEvent } from '#engine/Stage';
import type { Image } from '#engine/ui/Image';
import { ManorProxy } from '#features/story/manor/ManorProxy';
import { OpenMgr } from '#features/town/funcOpen/OpenMgr';
import { HomePreviewScript } from '#features/town/home/view/HomePreviewScript';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import type { EventHandlers } from '#framework/facade/EventMap';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { SMediator } from '#framework/view/SMediator';
import { submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { CmdGuildFeastStatus, type CmdGuildFeastVoteInfo } from '#protocol/net';
import type { GuildFeastEnrollUI } from '#ui/guildFeast/GuildFeastEnroll';
import { RPGuildFeastCtrl } from '../badges';
import { GuildFeastProxy } from '../GuildFeastProxy';
import { GuildFeastRefMgr } from '../GuildFeastRefMgr';

const [POINT, POINT_ON] = ['ui/guildFeast/point_hzy_01.png', 'ui/guildFeast/point_hzy_02.png'];

/** Tab in which members enrol as candidates for the feast's host. Shows the candidates' manors, one at a time. */
export class GuildFeastEnrollScript extends SMediator {
  static override readonly NAME: string = 'GuildFeastEnrollScript';
  private index = 0;

  protected override listens(): EventHandlers {
    return {
      [CmdCode.GuildFeastApply]: () => {
        gameHooks.showTips(Language.m61);
        this.flush();
      },
    };
  }

  private get ui(): GuildFeastEnrollUI {
    return this.view as GuildFeastEnrollUI;
  }

  private get candidates(): CmdGuildFeastVoteInfo[] {
    const most = GuildFeastRefMgr.it.getConfigRef().displayApplyNum;
    return GuildFeastProxy.re.getGuildFeastVO().getVoteInfos().slice(0, most);
  }

  private get hasEnrolled(): boolean {
    return !!GuildFeastProxy.re.getGuildFeastVO().getVoteInfo(GlobalData.player.playerId);
  }

  override onRegister(): void {
    const { btnEnroll, imgLeftArrow, imgRightArrow, boxSee, list } = this.ui;
    btnEnroll.clickHandler = () => this.enrol();
    imgLeftArrow.on('click', this, () => this.show(this.index - 1));
    imgRightArrow.on('click', this, () => this.show(this.index + 1));
    boxSee.on('click', this, (tap: PointerEvent) => this.visit(tap));
    list.renderHandler = (cell: Node, index: number) => {
      (cell.getChildByName('imgPoint') as Image).skin = index === this.index ? POINT_ON : POINT;
    };
  }

  override onRemove(): void {
    RPMgr.removeNode(RPGuildFeastCtrl.path('Apply'), false);
  }

  flush(): void {
    const { ui, candidates } = this;
    ui.imgNone.visible = candidates.length === 0;
    ui.imgHave.visible = candidates.length > 0;
    ui.btnEnroll.gray = this.hasEnrolled;
    ui.btnEnroll.label = this.hasEnrolled ? Language.m42 : Language.m43;
    ui.list.repeatX = Math.max(1, candidates.length);
    this.show(this.index);
    RPMgr.setNode(ui.btnEnroll, RPGuildFeastCtrl.path('Apply'));
    CommonProxy.re.markDay(CommonName.GuildFeastApply);
  }

  private show(index: number): void {
    const { ui, candidates } = this;
    this.index = Math.max(0, Math.min(index, candidates.length - 1));
    const candidate = candidates[this.index];
    ui.list.array = candidates;
    ui.imgLeftArrow.visible = this.index > 0;
    ui.imgRightArrow.visible = this.index < candidates.length - 1;
    if (!candidate) return;
    ui.lblName.text = candidate.playerName;
    ui.container.addScript(HomePreviewScript).update(candidate.playerId);
  }

  private visit(tap: PointerEvent): void {
    const candidate = this.candidates[this.index];
    if (candidate) void ManorProxy.re.visitFeastPlayerManor(tap, candidate.playerId);
  }

  private enrol(): void {
    const { status } = GuildFeastProxy.re.getGuildFeastVO();
    if (status !== CmdGuildFeastStatus.Guild_Feast_Apply) gameHooks.showTips(Language.m64);
    else if (!OpenMgr.checkOpenId(eOpenRefId.leaf)) gameHooks.showTips(Language.x159);
    else if (this.hasEnrolled) gameHooks.showTips(Language.m61);
    else void submit(this.ui.btnEnroll, () => GuildFeastProxy.re.sendGuildFeastApply());
  }
}
