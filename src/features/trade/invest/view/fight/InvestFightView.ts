import { clock } from '#engine/Clock';
import { ease } from '#engine/ease';
import type { Node } from '#engine/Node';
import { tween } from '#engine/Tween';
import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import { pushView } from '#kit/view/tap';
import type { CmdInvestBattleLogVO } from '#protocol/net';
import { InvestFightViewUI } from '#ui/invest/fight/InvestFightView';
import { type InvestFightPlayerVO, InvestFightUtils } from '../../InvestFightUtils';
import { InvestFightCard } from './InvestFightCard';

type Args = readonly [
  win: boolean,
  log: CmdInvestBattleLogVO,
  attacker: InvestFightPlayerVO,
  defender: InvestFightPlayerVO,
];

const PITCH = 138;
/** X positions of the active attacker's and defender's cards, and start position of the box with all defenders. */
const [ATTACKER_X, DEFENDER_X, DEFENCE_BOX_X] = [228, 390, -325];
const [SLIDE_MS, WAIT_MS, STRIKE_MS, SHAKE_MS, RISE_MS] = [300, 1000, 500, 100, 300];
const SHAKE = 20;

/** Replay of a battle for a map point. In each duel, two partners strike each other, and both sides lose money. */
export class InvestFightView extends view(InvestFightViewUI)<Args> {
  private isOver = false;
  private left: { attack: number; defence: number } = { attack: 0, defence: 0 };
  private readonly cards: { attack: InvestFightCard[]; defence: InvestFightCard[] } = { attack: [], defence: [] };

  protected override onInitUI(): void {
    const { ui } = this;
    const [, , attacker, defender] = this.args;
    ui.lblName0.text = attacker.playInfo?.playerName ?? '';
    ui.lblName1.text = defender.playInfo?.playerName ?? '';
    this.left = { attack: attacker.hpBefore, defence: defender.hpBefore };
    this.showMoney();
    void ui.figureLeft.wear(attacker.playInfo?.clothingRefIds ?? []);
    void ui.figureRight.wear(defender.playInfo?.clothingRefIds ?? []);
    this.cards.attack = attacker.talents.map((member, i) => this.addCard(ui.boxAtk, `atk${i}`, i, member, PITCH * i));
    this.cards.defence = defender.talents.map((member, i) =>
      this.addCard(ui.boxDef, `def${i}`, i, member, DEFENDER_X - DEFENCE_BOX_X - PITCH * i),
    );
    ui.btnSkip.clickHandler = () => this.finish(ui.btnSkip);
    void this.play();
  }

  private addCard(box: Node, name: string, index: number, member: InvestFightPlayerVO['talents'][number], x: number) {
    const card = box.addChild(new InvestFightCard());
    Object.assign(card, { name, index, x, dataSource: member });
    return card;
  }

  private showMoney(): void {
    const { hp0, hp1 } = this.ui;
    const [, , attacker, defender] = this.args;
    hp0.setInvestFightHp(true, this.left.attack, attacker.hpBefore);
    hp1.setInvestFightHp(false, this.left.defence, defender.hpBefore);
    hp0.lblHpText = StringUtil.format(Language.zz34, MathUtil.brief(this.left.attack));
    hp1.lblHpText = StringUtil.format(Language.zz34, MathUtil.brief(this.left.defence));
  }

  private async play(): Promise<void> {
    const [, log, attacker, defender] = this.args;
    const results = InvestFightUtils.genHpResultByBattleLog(log, attacker.talents, defender.talents);
    for (let i = 0; i < results.length && !this.isOver; i++) await this.bout(i, results);
    this.finish();
  }

  private async bout(i: number, { atkResult, defResult }: { atkResult: number[]; defResult: number[] }): Promise<void> {
    const { boxAtk, boxDef, figureLeft, figureRight, lblLoss0, lblLoss1 } = this.ui;
    const { attack, defence } = this.cards;
    for (const card of attack) card.setState(i, true);
    for (const card of defence) card.setState(i, false);
    tween(boxDef, { x: PITCH * i + DEFENCE_BOX_X }, SLIDE_MS, { ease: ease.strongOut, replace: true });
    tween(boxAtk, { x: ATTACKER_X - PITCH * i }, SLIDE_MS, { ease: ease.strongOut, replace: true });
    await this.wait(WAIT_MS);
    await this.strike(attack[i]!, 1, () => {
      this.left.defence -= defResult[i]!;
      this.hit(figureRight, lblLoss1, defResult[i]!);
    });
    await this.strike(defence[i]!, -1, () => {
      this.left.attack -= atkResult[i]!;
      this.hit(figureLeft, lblLoss0, atkResult[i]!);
    });
  }

  private wait = (ms: number): Promise<void> => new Promise((resolve) => clock.once(ms, this.ui, resolve, [], false));

  /**
   * Moves a card to its opponent and back. Calls `hits` when the card reaches the opponent, unless the replay has ended
   * by then.
   */
  private async strike(card: InvestFightCard, way: 1 | -1, hits: () => void): Promise<void> {
    if (this.isOver) return;
    const { x, y } = card;
    const fly = (to: { x: number; y: number }): Promise<void> =>
      new Promise((done) => tween(card, to, STRIKE_MS, { done, ease: ease.strongOut }));
    await fly({ x: x + way * (DEFENDER_X - ATTACKER_X) * 0.6, y: y - way * 90 });
    if (!this.isOver) hits();
    await fly({ x, y });
  }

  private hit(figure: Node, label: InvestFightViewUI['lblLoss0'], loss: number): void {
    this.showMoney();
    const { x } = figure;
    tween(figure, { x: x + SHAKE }, SHAKE_MS, { done: () => tween(figure, { x }, SHAKE_MS) });
    const { y } = label;
    label.text = `-${MathUtil.brief(loss)}`;
    label.visible = true;
    const gone = (): void => {
      label.visible = false;
      label.y = y;
    };
    tween(label, { y: y - 30 }, RISE_MS, { done: gone });
  }

  private finish(tapped?: Node): void {
    if (this.isOver) return;
    this.isOver = true;
    const [win, , attacker, defender] = this.args;
    pushView(tapped, 'InvestFightResultView', [win, attacker, defender]);
  }

  /** Sends the event `InvestFightEnd` if the player closes the replay early. Otherwise, the result view sends it. */
  protected override onClose(): void {
    if (this.isOver) return;
    this.isOver = true;
    AppFacade.it.tell(NotifyName.InvestFightEnd, this.args[0]);
  }
}
