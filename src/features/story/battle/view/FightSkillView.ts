import { clock } from '#engine/Clock';
import type { Node } from '#engine/Node';
import { tween } from '#engine/Tween';
import type { AttributeTriple } from '#features/partners/fight/AttributeRules';
import { type SkillConfigRef, SkillConfigRefMgr } from '#features/partners/talent/TalentRefs';
import type { EventHandlers } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { PathUtil } from '#framework/util/PathUtil';
import { Utils } from '#framework/util/Utils';
import { view } from '#framework/view/view';
import type { BattleTalentInfo } from '#protocol/net';
import { FightSkillViewUI } from '#ui/battle/FightSkillView';
import { GameLogic, type SkillCast } from '../GameLogic';
import type { PlayerImageItem } from './item/PlayerImageItem';
import { canSkipBattle, showSkipButton } from './skipButton';

const PACE = 500;
const PACE_OF_NEXT = 200;
const FIRST_MS = 3000;
const NEXT_MS = 1000;
/** Horizontal positions by the caster's team. `person` is the caster's painting, which slides in from `from`. */
const POSITIONS = {
  own: { name: 222, text: 313, person: -103, from: 387 },
  enemy: { name: 230, text: 266, person: 387, from: 0 },
};

/** Shows a battle skill: its caster, its effect and its targets. */
export class FightSkillView extends view(FightSkillViewUI)<SkillCast> {
  override maskAlpha = 0.4;
  private cells: readonly PlayerImageItem[] = [];

  protected override listens(): EventHandlers {
    return { [NotifyName.POST_PLAY_NEXT_SKILL]: (cast) => void this.show(cast, false) };
  }

  protected override onInitUI(): void {
    const { ui } = this;
    const { playerImgComponent1, playerImgComponent2, playerImgComponent3 } = ui;
    const { playerImgComponent4, playerImgComponent5, playerImgComponent6 } = ui;
    this.cells = [
      playerImgComponent1,
      playerImgComponent2,
      playerImgComponent3,
      playerImgComponent4,
      playerImgComponent5,
      playerImgComponent6,
    ];
    showSkipButton(ui.skipBtn, () => {
      if (!canSkipBattle()) return;
      this.destroy();
      this.sendNotification(NotifyName.SkillViewSkipFight);
    });
  }

  protected override updateUI(): void {
    void this.show(this.args, true);
  }

  /** Shows a skill. `isFirst` is false for later skills in the open view: their animations are faster. */
  private async show(cast: SkillCast, isFirst: boolean): Promise<void> {
    const { ui, cells } = this;
    const [caster, id, level, targets] = cast;
    const skill = SkillConfigRefMgr.it.getSkillConfigRefById(id, level);
    const place = caster?.isEnemy ? POSITIONS.enemy : POSITIONS.own;
    const pace = isFirst ? PACE : PACE_OF_NEXT;
    clock.clearAll(this);
    clock.once(isFirst ? FIRST_MS : NEXT_MS, this, () => GameLogic.ins().postPlaySkillDone());
    ui.playerImg.skin = caster ? PathUtil.getPaintingLargeBase(caster.talentRefId) : '';
    ui.skillTxt.text = skill?.name ?? '';
    ui.skillDescTxt.text = skill?.desc2 ?? '';
    ui.skillTxt.x = place.name;
    ui.skillDescTxt.x = place.text;
    ui.boxPlayer.x = place.person;
    ui.imgBG.scaleX = caster?.isEnemy ? -1 : 1;
    for (const part of [ui.boxPlayer, ui.skillTxt, ui.skillDescTxt, ...cells]) part.visible = false;

    comeIn(ui.boxContent, { x: -200 }, pace);
    await Utils.sleep(pace, this);
    comeIn(ui.boxPlayer, { x: place.from - place.person }, pace);
    comeIn(ui.skillTxt, {}, pace);
    comeIn(ui.skillDescTxt, {}, pace);
    await Utils.sleep(pace, this);
    for (const [i, target] of targets.slice(0, cells.length).entries()) this.showTarget(i, target, isWeakening(skill));
    await Utils.sleep(1000, this);
    ui.boxContent.sway.to({ x: 200 }, PACE);
    tween(ui.boxContent, { alpha: 0 }, PACE, { replace: true });
  }

  /** The first three targets slide in from above, the others from below. */
  private showTarget(index: number, target: BattleTalentInfo, weakens: boolean): void {
    const cell = this.cells[index]!;
    cell.setData(target);
    comeIn(cell, { y: index < 3 ? -400 : 400 }, 300 + (index % 3) * 50, () =>
      weakens ? cell.showDebuffEffect() : cell.showBuffEffect(),
    );
  }
}

const isWeakening = (skill: SkillConfigRef | null): boolean =>
  (skill?.effect as AttributeTriple[] | null)?.some(([, , ratio = 0]) => ratio < 0) ?? false;

function comeIn(node: Node, from: { x?: number; y?: number }, ms: number, done?: () => void): void {
  node.visible = true;
  node.alpha = 0;
  node.sway.from(from, ms);
  tween(node, { alpha: 1 }, ms, { replace: true, done });
}
