import { clock } from '#engine/Clock';
import { IdentityUtil } from '#features/account/identity/IdentityUtil';
import { MainLineAutoFightMgr } from '#features/story/mainline/MainLineAutoFightMgr';
import { eBackgroundMusic } from '#framework/enums/views';
import { EventCenter } from '#framework/facade/EventCenter';
import type { EventHandlers } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { GameLog } from '#framework/log/loggers';
import { Utils } from '#framework/util/Utils';
import { ViewMgr } from '#framework/view/ViewMgr';
import { view } from '#framework/view/view';
import { EffectHelper } from '#kit/effect/EffectHelper';
import { EffectParams } from '#kit/effect/EffectParams';
import { MusicManager } from '#kit/sound/MusicManager';
import { CmdCode } from '#protocol/codes';
import { type BattleAtkInfo, type BattleEffectInfo, type BattleReportInfo, ReportType } from '#protocol/net';
import { FightViewUI } from '#ui/battle/FightView';
import { FightProxy } from '../FightProxy';
import { FightType } from '../FightType';
import { GameLogic, type SkillCast } from '../GameLogic';
import { showFightResult } from '../results';
import { BattleSide } from './BattleSide';
import { HurtNum } from './item/HurtNum';
import { canSkipBattle, hideNewSkipBadge, showNewSkipBadge, showSkipButton } from './skipButton';

/** Plays a battle report, which consists of skills and of rounds in which both current fighters attack. */
export class FightView extends view(FightViewUI) {
  private own!: BattleSide;
  private enemy!: BattleSide;
  /** Called when `FightSkillView` has shown the current skill. */
  private castDone: (() => void) | null = null;

  protected override listens(): EventHandlers {
    return {
      [NotifyName.POST_PLAY_SKILL_DONE]: () => this.castDone?.(),
      [NotifyName.SkillViewSkipFight]: this.skip,
      [CmdCode.FuncOpenBc]: () => showNewSkipBadge(this.ui.skipBtn),
    };
  }

  protected override onInitUI(): void {
    const { ui } = this;
    ViewMgr.it.addDefaultBg();
    this.own = new BattleSide(
      {
        row: ui.panelSelf,
        painting: ui.playerImg,
        picture: ui.playerImg,
        bubble: ui.playerBox,
        words: ui.playerTalkTxt,
        speech: ui.playerSpeechTxt,
        morale: ui.playerMoraleTxt,
        bar: ui.playerProgressbar,
        count: ui.playerBattleNumTxt,
      },
      false,
    );
    this.enemy = new BattleSide(
      {
        row: ui.panelEnemy,
        painting: ui.boxEnemyImg,
        picture: ui.enemyImg,
        bubble: ui.enemyBox,
        words: ui.enemyTalkTxt,
        speech: ui.enemySpeechTxt,
        morale: ui.enemyMoraleTxt,
        bar: ui.enemyProgressbar,
        count: ui.enemyBattleNumTxt,
      },
      true,
    );
    showSkipButton(ui.skipBtn, () => this.skip());
    showNewSkipBadge(ui.skipBtn);
    MusicManager.ins().playMusicById(eBackgroundMusic.Fight);
  }

  /** Restarts the playback if another battle begins while the view is open. */
  protected override updateUI(): void {
    ViewMgr.it.popByName('FightLoadingView');
    clock.clearAll(this);
    this.castDone = null;
    const { fightReport: report, fightType } = FightProxy.re;
    if (!report) {
      this.destroy();
      return;
    }
    this.own.show(report.selfLineup?.talent ?? []);
    this.enemy.show(report.enemyLineup?.talent ?? []);
    void this.play(report.reportInfo);
    if (fightType === FightType.mainline && MainLineAutoFightMgr.it.canAutoFight) clock.callLater(this, this.skip);
  }

  /** Waits between animations. If the view closes or the battle is skipped, never resolves, to stop the playback. */
  private pause(ms: number): Promise<void> {
    return Utils.sleep(ms, this);
  }

  private async play(entries: readonly BattleReportInfo[]): Promise<void> {
    await this.pause(1000);
    for (const [i, { reportType, effectInfo, atkInfo }] of entries.entries()) {
      if (reportType === ReportType.effect) {
        if (effectInfo) await this.cast(effectInfo);
        continue;
      }
      ViewMgr.it.popByName('FightSkillView');
      const [blow, answer] = atkInfo;
      if (blow && answer) await this.playRound(blow, answer);
      if (i < entries.length - 1) await this.replaceDefeated();
    }
    GameLog.info('战斗结束！');
    ViewMgr.it.popByName('FightSkillView');
    await this.pause(500);
    void showFightResult();
  }

  /** Plays a round, in which both current fighters attack at the same time. */
  private async playRound(blow: BattleAtkInfo, answer: BattleAtkInfo): Promise<void> {
    const { own, enemy, ui } = this;
    const [we, they] = [blow, answer].map(({ atkId }) => FightProxy.re.getTalentById(atkId));
    own.enter(we);
    enemy.enter(they);
    await this.pause(300);
    EffectHelper.playSpine(EffectParams.create('fight/attack/normal', { x: 375, y: 200 }), ui.boxWords);
    await this.pause(400);
    own.say(we);
    enemy.say(they);
    this.hurt(enemy, blow);
    this.hurt(own, answer);
    Utils.shake(ui.boxEnemyImg);
    await this.pause(1000);
    for (const side of [own, enemy]) {
      side.hideWords();
      if (side.isOut) side.leave();
    }
    await this.pause(800);
  }

  private hurt(side: BattleSide, { damage, crit, defAfterHp, defMaxHp }: BattleAtkInfo): void {
    const number = new HurtNum().startHurtAnim(side.head, Number(damage), this.ui.boxWords);
    if (crit) number.showCrit();
    if (side.current) side.showState(side.current, defAfterHp, defMaxHp);
    side.isOut = Number(defAfterHp) === 0;
  }

  /** Replaces defeated fighters with the next ones of their team. */
  private async replaceDefeated(): Promise<void> {
    const leaving = [this.own, this.enemy].filter(({ isOut }) => isOut);
    for (const side of leaving) side.moveOn();
    await this.pause(300);
    for (const side of leaving) side.stepIn();
  }

  private async cast({ casterId, skillId, level, targets }: BattleEffectInfo): Promise<void> {
    const find = (id: number) => FightProxy.re.getTalentById(id);
    for (const { targetId, afterAtk, afterHp, maxHp } of targets) {
      const side = [this.own, this.enemy].find(({ current }) => current?.id === targetId);
      side?.showNumbers(afterAtk, afterHp, maxHp);
    }
    const cast: SkillCast = [find(casterId), skillId, level, targets.flatMap(({ targetId }) => find(targetId) ?? [])];
    const done = new Promise<void>((resolve) => {
      this.castDone = resolve;
    });
    if (ViewMgr.it.getTop()?.mediatorName === 'FightSkillView') GameLogic.ins().postPlayNextSkill(cast);
    else {
      ViewMgr.it.push('FightSkillView', cast);
      await ViewMgr.it.idle();
    }
    // Wait only if the skill view is open. Otherwise `done` would never resolve.
    if (ViewMgr.it.getMediator('FightSkillView')) await done;
  }

  private skip(): void {
    if (!canSkipBattle()) return;
    clock.clearAll(this);
    this.castDone = null;
    hideNewSkipBadge(this.ui.skipBtn);
    void showFightResult();
  }

  protected override onClose(): void {
    ViewMgr.it.removeDefaultBg();
    this.own.stop();
    this.enemy.stop();
    MusicManager.ins().stopMusic();
  }

  protected override finalClose(): void {
    IdentityUtil.showWaitingLevelUp();
    EventCenter.eventAll(NotifyName.DIALOG_CLOSE, this.mediatorName);
  }
}
