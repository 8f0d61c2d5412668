import type { Node } from '#engine/Node';
import { type Markup, markup } from '#engine/text/markup';
import type { HtmlBox } from '#engine/ui/HtmlBox';
import type { Label } from '#engine/ui/Label';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import { HtmlTextUtil } from '#kit/HtmlTextUtil';
import { SkillDialogUI } from '#ui/temple/SkillDialog';
import { TempleProxy } from '../TempleProxy';
import { type GodRef, TempleRefMgr } from '../TempleRefMgr';
import type { GodSkill } from '../TempleRules';
import { TempleUtils } from '../TempleUtils';

interface SkillCell extends Node {
  readonly lblName: Label;
  readonly imgNow: Node;
  readonly html: HtmlBox;
  readonly lblCond: Label;
  readonly imgMask: Node;
}

const { color } = HtmlTextUtil;
const GOOD = '#57a74f';
const QUIET = '#b2917a';

/** Formats a god's bonus to the income of each shop: "每间铺子收入加成+50", or "每间铺子收入加成+0.04倍" for a ratio. */
function formatBonus({ makeMoneySpeed, makeMoneySpeedRate }: GodSkill, words: string, value: string): Markup {
  const gain = markup`${color(Language.w184, words)}${color(`${makeMoneySpeed || makeMoneySpeedRate / 10_000}`, value)}`;
  return makeMoneySpeed ? gain : markup`${gain}${color(Language.w185, words)}`;
}

/** Lists the bonuses that a god adds to the shops' income at each stage. */
export class SkillDialog extends view(SkillDialogUI)<GodRef> {
  /** Unlock state and current stage of the god. */
  protected get progress(): { readonly unlock: boolean; readonly stage: number } {
    return TempleProxy.re.getInfo(this.args.refId) ?? { unlock: false, stage: 1 };
  }

  protected override updateUI(): void {
    const { ui, args: god } = this;
    const { unlock, stage } = this.progress;
    const skill = TempleUtils.skillOf(god.refId, stage);
    ui.item.update(god, unlock, stage, false);
    ui.lblName.text = god.name;
    ui.html.html = unlock && skill ? formatBonus(skill, QUIET, GOOD) : color(Language.w189, QUIET);
    ui.list.renderHandler = (cell: SkillCell, index: number) => this.draw(cell, ui.list.getItem(index), unlock, stage);
    ui.list.array = TempleRefMgr.it.getSkillRefs(god.refId);
    ui.list.scrollTo(stage - 1);
  }

  private draw(cell: SkillCell, skill: GodSkill, isUnlocked: boolean, stage: number): void {
    const { refId, name } = this.args;
    const isNow = isUnlocked && skill.godStage === stage;
    const isLater = !isUnlocked || skill.godStage > stage;
    cell.lblName.text = `${skill.name} LV.${skill.level}`;
    cell.imgNow.visible = isNow;
    cell.imgMask.visible = isLater;
    cell.html.html = markup`${Language.w183}${formatBonus(skill, isNow ? GOOD : QUIET, isLater ? QUIET : GOOD)}`;
    const when = TempleRefMgr.it.getStageRef(refId, skill.godStage)?.name;
    cell.lblCond.text = StringUtil.format(Language.w186, name, when);
  }
}
