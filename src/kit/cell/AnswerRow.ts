import type { Node } from '#engine/Node';
import { escapeText, type TextLike } from '#engine/text/markup';
import { AnswerRowUI } from '#ui/frame/answerRow';
import type { ShownPrice } from './PriceTag';

export interface AnswerOption {
  /** Number in front of the answer to a visitor's question, such as "一". */
  readonly mark: string;
  readonly text: TextLike;
  readonly cost?: ShownPrice;
  /** Called when the player taps this answer to a visitor's question. `control` is the tapped list row. */
  tap(control: Node): void;
}

export class AnswerRow extends AnswerRowUI {
  private answer: AnswerOption | null = null;

  constructor() {
    super();
    this.on('click', this, () => this.answer?.tap(this));
  }

  set dataSource(answer: AnswerOption) {
    this.show(answer);
  }

  show(answer: AnswerOption): void {
    const { mark, text, cost } = answer;
    this.answer = answer;
    this.lbMark.text = mark;
    this.htmlAnswer.html = escapeText(text);
    this.cost.visible = cost !== undefined;
    if (cost !== undefined) this.cost.show(cost);
  }
}
