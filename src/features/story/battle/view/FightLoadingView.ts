import { identityName } from '#data/ref/tables/PlayerRefs';
import { clock } from '#engine/Clock';
import { ease } from '#engine/ease';
import { DressProxy } from '#features/wardrobe/dress/DressProxy';
import { EventCenter } from '#framework/facade/EventCenter';
import { NotifyName } from '#framework/facade/NotifyName';
import { Language } from '#framework/Language';
import { longToNumber } from '#framework/util/longToNumber';
import { MathUtil } from '#framework/util/MathUtil';
import { PathUtil } from '#framework/util/PathUtil';
import { StringUtil } from '#framework/util/StringUtil';
import { DialogViewManager } from '#framework/view/DialogViewManager';
import { ViewMgr } from '#framework/view/ViewMgr';
import { view } from '#framework/view/view';
import { EffectHelper } from '#kit/effect/EffectHelper';
import { EffectParams } from '#kit/effect/EffectParams';
import { MusicManager } from '#kit/sound/MusicManager';
import type { BattlePlayerInfo } from '#protocol/net';
import { FightLoadingUI } from '#ui/battle/FightLoading';
import { FightProxy } from '../FightProxy';
import { putPlayerFirst } from '../putPlayerFirst';

const SOUND = 'duijue';
const STAYS = 1500;
const COMES = 400;
const PRIORITY = 2;
/** Smallest id of a large painting. Smaller ids are profile pictures, and so are ids that begin with "16". */
const FIRST_PAINTING = 900_000;

const powerOf = ({ power }: Partial<BattlePlayerInfo>): string =>
  `${Language.p396}:${MathUtil.brief(longToNumber(power))}`;

/** Introduces both opponents before a battle. */
export class FightLoadingView extends view(FightLoadingUI) {
  static override readonly NAME: string = 'FightLoadingView';

  protected override updateUI(): void {
    const { ui } = this;
    const { fightReport: report, fightIndex } = FightProxy.re;
    if (!report) {
      this.destroy();
      return;
    }
    ui.boxCount.visible = fightIndex >= 0;
    ui.txtCount.text = StringUtil.format(Language.languageBusinessTrip.fightIndex, fightIndex + 1);
    putPlayerFirst(report);
    this.showOwn(report.selfLineup?.player ?? {});
    this.showEnemy(report.enemyLineup?.player ?? {});
    ui.boxSelf.sway.from({ x: -613 }, COMES, ease.circOut);
    ui.boxEnemy.sway.from({ x: 576 }, COMES, ease.circOut);
    const { width, height } = ui.imgVS;
    EffectHelper.playSpine(EffectParams.create('fightBegin/zhandoukaishi', { x: width / 2, y: height / 2 }), ui.imgVS);
    MusicManager.ins().playSound(SOUND);
    clock.once(STAYS, this, this.begin);
  }

  private showOwn(player: Partial<BattlePlayerInfo>): void {
    const { ui } = this;
    ui.playerNameTxt.text = player.nickname ?? '';
    ui.playerTitleTxt.text = identityName(player.identityRefId ?? 0);
    ui.fightPowerTxt.text = powerOf(player);
    void ui.boxFemale.wear(DressProxy.re.getDressClothes());
  }

  private showEnemy(player: Partial<BattlePlayerInfo>): void {
    const { ui } = this;
    const { clothingRefId = [], figure = '' } = player;
    ui.enemyNameTxt.text = player.nickname ?? '';
    ui.enemyTitleTxt.text = player.title || identityName(player.identityRefId ?? 0);
    ui.enemyFightPowerTxt.text = powerOf(player);
    ui.enemyModel.visible = clothingRefId.length > 0;
    ui.imgEnemyHead.visible = !ui.enemyModel.visible;
    const isHead = Number.parseInt(figure, 10) < FIRST_PAINTING || figure.startsWith('16');
    if (ui.enemyModel.visible) void ui.enemyModel.wear(clothingRefId);
    else if (figure)
      ui.imgEnemyHead.skin = isHead ? PathUtil.getHeadImgUrl(figure) : PathUtil.getPaintingLargeBase(figure);
  }

  /** Queues the battle view. Closes this view as soon as all requested views have opened. */
  private async begin(): Promise<void> {
    DialogViewManager.ins().pushWithPriority(PRIORITY, 'FightView');
    await ViewMgr.it.idle();
    ViewMgr.it.popByName(this.mediatorName);
  }

  protected override onClose(): void {
    MusicManager.ins().stopSound(SOUND);
    FightProxy.re.fightIndex = -1;
  }

  protected override finalClose(): void {
    EventCenter.eventAll(NotifyName.DIALOG_CLOSE, this.mediatorName);
  }
}
