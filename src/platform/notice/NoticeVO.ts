import { escapeText, Markup, type TextLike } from '#engine/text/markup';
import { Second } from '#framework/constants';
import { eNOTICE_TYPE, INTERVAL_SECOND } from '#framework/enums/notices';
import { TimerUtils } from '#framework/util/TimerUtils';
import { Utils } from '#framework/util/Utils';

/** As the notice service tells it. */
export interface NoticeRecord {
  readonly id: number | string;
  readonly type: eNOTICE_TYPE;
  /** Whole seconds since 1970, as text. */
  readonly startTime: string;
  readonly endTime: string;
  /** Its pages as JSON text, `{ "list": [...] }`. What rolls by may also be the text itself. */
  readonly content: string;
  readonly intervalSecond?: number;
}

/** Written in an editor. */
export interface NoticePage {
  readonly title: string;
  readonly content: string;
  readonly lineHeight?: number;
  readonly letterSpacing?: number;
  readonly subtitleFontSize?: number;
}

/** Something that the operators want read, or that rolls over the screen. */
export class NoticeVO {
  /** When it last ended to roll by, in seconds. */
  lastRollTime = 0;
  private rollTime = 0;

  constructor(
    private readonly record: NoticeRecord,
    private readonly rollTimes = 1,
    private readonly text?: Markup,
  ) {}

  /** What the game's own channels announce. */
  static createSystem(text: TextLike, rollTimes = 1, intervalSecond = INTERVAL_SECOND): NoticeVO {
    return local(eNOTICE_TYPE.ROLL_SYSTEM, text, 60, rollTimes, intervalSecond);
  }

  /** What a player tells everybody. */
  static createCustom(text: TextLike, rollTimes = 1): NoticeVO {
    return local(eNOTICE_TYPE.ROLL_CUSTOM, text, 600, rollTimes, INTERVAL_SECOND);
  }

  get id(): number | string {
    return this.record.id;
  }
  get type(): eNOTICE_TYPE {
    return Number(this.record.type);
  }
  get startTime(): number {
    return Number.parseInt(this.record.startTime, 10);
  }

  get isOpen(): boolean {
    const time = now();
    return this.startTime <= time && time <= this.endTime && !!this.record.content;
  }
  get endRollTick(): boolean {
    return now() >= this.endTime;
  }
  private get endTime(): number {
    return Number.parseInt(this.record.endTime, 10);
  }

  get delay(): number {
    return (this.record.intervalSecond ?? 0) * Second;
  }
  get isAgainRoll(): boolean {
    return (now() - this.lastRollTime) * Second >= this.delay;
  }
  get isRollSys(): boolean {
    return this.type === eNOTICE_TYPE.ROLL_SYSTEM;
  }

  restRollTime(): void {
    this.rollTime = 0;
  }
  addRollTime(): void {
    this.rollTime++;
  }
  get endRollTime(): boolean {
    return this.rollTime >= this.rollTimes;
  }
  setLastTime(): void {
    this.lastRollTime = now();
  }

  /** None when nobody can read them. */
  get pages(): readonly NoticePage[] {
    try {
      const { list } = JSON.parse(this.record.content);
      return Array.isArray(list) ? list : [];
    } catch {
      return [];
    }
  }

  /** What rolls by. Only the service may send JSON and tags: others would write them as a name or a greeting. */
  getMsg(): Markup {
    return this.text ?? Markup.ours(inOneLine(this.pages[0]?.content ?? this.record.content));
  }
}

/** An editor writes paragraphs, but what rolls by has a single line. */
const inOneLine = (html: string): string =>
  html.replace(/(?:<\/?(?:p|div|br|h\d|ul|ol|li)\b[^>]*>|[\r\n])+/gi, ' ').trim();

const now = (): number => Math.round(TimerUtils.serverTime / Second);

function local(type: eNOTICE_TYPE, text: TextLike, seconds: number, rollTimes: number, intervalSecond: number) {
  const message = escapeText(text);
  const [startTime, endTime] = [`${now()}`, `${now() + seconds}`];
  const record = { id: Utils.getID(), type, startTime, endTime, content: message.source, intervalSecond };
  return new NoticeVO(record, rollTimes, message);
}
