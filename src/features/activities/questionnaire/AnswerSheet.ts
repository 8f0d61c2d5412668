import type { Option, Question, QuestionActivity } from './QuestionActivity';

/** Kinds of questions; all others may have several answers. */
export enum QuestionKind {
  single = 1,
  text = 3,
  /** No question of its own: a field below the answer that leads to it. */
  other = 4,
}

type Form = Pick<QuestionActivity, 'isSecondaryTitleId' | 'optionsOf' | 'questionOf' | 'questions'>;

/** What she has filled in so far. */
export class AnswerSheet {
  private readonly chosen = new Map<number, ReadonlySet<number>>();
  private readonly texts = new Map<number, string>();

  constructor(private readonly form: Form) {}

  /** What is asked now: a follow-up stands below its question, and below the first of several that lead to it. */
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

  /** The field for an answer that isn't listed. */
  otherOf = (question: Question): Question | undefined =>
    this.followUps(question).find(({ type }) => type === QuestionKind.other);

  isChosen = ({ selectId, titleId }: Option): boolean => this.chosen.get(titleId)?.has(selectId) ?? false;
  textOf = ({ refId }: Question): string => this.texts.get(refId) ?? '';
  write = ({ refId }: Question, text: string): unknown => this.texts.set(refId, text);

  /** A second tap takes an answer back. */
  tap(option: Option): void {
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

  /** Of what is asked now. */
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
