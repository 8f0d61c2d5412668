import type { Question, QuestionActivity, QuestionOption } from './QuestionActivity';

/** Question types with special behaviour. Questions of all other types allow several answers. */
export enum QuestionKind {
  single = 1,
  text = 3,
  /**
   * Text field for details about a selected answer, such as "Other". Shown below that answer's question, not as a
   * separate question.
   */
  other = 4,
}

type Form = Pick<QuestionActivity, 'isSecondaryTitleId' | 'optionsOf' | 'questionOf' | 'questions'>;

/** The player's answers while the form is being filled in, and the follow-up questions that they lead to. */
export class AnswerSheet {
  private readonly chosen = new Map<number, ReadonlySet<number>>();
  private readonly texts = new Map<number, string>();

  constructor(private readonly form: Form) {}

  /** Questions to show. A follow-up question comes right after the first question that leads to it, and only once. */
  get shown(): Question[] {
    const isFirst = ({ refId, type }: Question): boolean =>
      type !== QuestionKind.other && !this.form.isSecondaryTitleId(refId);
    const asked = this.form.questions.filter(isFirst).flatMap((question) => this.withFollowUps(question));
    return [...new Set(asked)];
  }

  private withFollowUps(question: Question, above: readonly Question[] = []): Question[] {
    const next = this.followUps(question).filter((one) => one.type !== QuestionKind.other && !above.includes(one));
    return [question, ...next.flatMap((one) => this.withFollowUps(one, [...above, question]))];
  }

  private followUps(question: Question): Question[] {
    const answers = this.form.optionsOf(question).filter((option) => this.isChosen(option));
    return answers.flatMap(({ secondaryTitleId }) => this.form.questionOf(secondaryTitleId) ?? []);
  }

  /** Text field that belongs to a selected answer, such as "Other"; undefined if no such answer is selected. */
  otherOf = (question: Question): Question | undefined =>
    this.followUps(question).find(({ type }) => type === QuestionKind.other);

  isChosen = ({ selectId, titleId }: QuestionOption): boolean => this.chosen.get(titleId)?.has(selectId) ?? false;
  textOf = ({ refId }: Question): string => this.texts.get(refId) ?? '';
  write = ({ refId }: Question, text: string): unknown => this.texts.set(refId, text);

  /** Selects an answer, or deselects it on a second tap. */
  tap(option: QuestionOption): void {
    const { selectId, titleId } = option;
    const isSingle = this.form.questionOf(titleId)?.type === QuestionKind.single;
    const others = [...(this.chosen.get(titleId) ?? [])].filter((id) => !isSingle && id !== selectId);
    this.chosen.set(titleId, new Set(this.isChosen(option) ? others : [...others, selectId]));
  }

  isMissing(question: Question): boolean {
    const isText = question.type === QuestionKind.text;
    const isEmpty = this.textOf(question).trim() === '';
    if (isText) return isEmpty;
    return !this.chosen.get(question.refId)?.size || (this.otherOf(question) !== undefined && isEmpty);
  }

  /** Answers to the visible questions, in the format of the server's request. Omits incomplete answers. */
  get answers() {
    return this.shown
      .filter((question) => !this.isMissing(question))
      .map((question) => ({
        questionId: question.refId,
        options: [...(this.chosen.get(question.refId) ?? [])],
        text: question.type === QuestionKind.text || this.otherOf(question) ? this.textOf(question) : '',
      }));
  }
}
