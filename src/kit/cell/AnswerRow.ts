import type { Node } from '#engine/Node';
import { escapeText, type TextLike } from '#engine/text/markup';
import { AnswerRowUI } from '#ui/frame/answerRow';
import type { Asked } from './PriceTag';

/** An answer that can be given. */
export interface Answer {
  /** "一" */
  readonly mark: string;
  readonly text: TextLike;
  readonly cost?: Asked;
  /** With the row that was tapped. */
  tap(control: Node): void;
}

export class AnswerRow extends AnswerRowUI {
  private answer: Answer | null = null;

  constructor() {
    super();
    this.on('click', this, () => this.answer?.tap(this));
  }

  set dataSource(answer: Answer) {
    this.show(answer);
  }

  show(answer: Answer): void {
    const { mark, text, cost } = answer;
    this.answer = answer;
    this.lbMark.text = mark;
    this.htmlAnswer.html = escapeText(text);
    this.cost.visible = cost !== undefined;
    if (cost !== undefined) this.cost.show(cost);
  }
}
