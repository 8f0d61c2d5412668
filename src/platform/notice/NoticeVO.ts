import { escapeText, Markup, type TextLike } from '#engine/text/markup';
import { Second } from '#framework/constants';
import { eNOTICE_TYPE, INTERVAL_SECOND } from '#framework/enums/notices';
import { TimerUtils } from '#framework/util/TimerUtils';
import { Utils } from '#framework/util/Utils';

/** Notice in the format of the notice service. */
export interface NoticeRecord {
  readonly id: number | string;
  readonly type: eNOTICE_TYPE;
  /** The notice is valid from `startTime` to `endTime`, both in seconds since 1970, as text. */
  readonly startTime: string;
  readonly endTime: string;
  /** JSON text with the notice's pages: `{ "list": [...] }`. For rolling notices, it may also be plain text or HTML. */
  readonly content: string;
  readonly intervalSecond?: number;
}

/** Page of a notice. `content` is HTML from the operators' editor. */
export interface NoticePage {
  readonly title: string;
  readonly content: string;
  readonly lineHeight?: number;
  readonly letterSpacing?: number;
  readonly subtitleFontSize?: number;
}

/** Message from the operators, the game or another player, shown in a dialog or rolling across the screen. */
export class NoticeVO {
  /** Server time at which the notice last finished rolling, in seconds since 1970. */
  lastRollTime = 0;
  private rollTime = 0;

  constructor(
    private readonly record: NoticeRecord,
    private readonly rollTimes = 1,
    private readonly text?: Markup,
  ) {}

  /** Creates a rolling notice from the game itself, not from the operators. */
  static createSystem(text: TextLike, rollTimes = 1, intervalSecond = INTERVAL_SECOND): NoticeVO {
    return local(eNOTICE_TYPE.ROLL_SYSTEM, text, 60, rollTimes, intervalSecond);
  }

  /** Creates a rolling notice with a player's message to the whole server. */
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

  /** Pages of the notice. Empty if the content can't be parsed. */
  get pages(): readonly NoticePage[] {
    try {
      const { list } = JSON.parse(this.record.content);
      return Array.isArray(list) ? list : [];
    } catch {
      return [];
    }
  }

  /**
   * Text of a rolling notice. Notices from the operators may contain HTML tags. Texts of players and of the game are
   * escaped.
   */
  getMsg(): Markup {
    return this.text ?? Markup.ours(inOneLine(this.pages[0]?.content ?? this.record.content));
  }
}

/** Converts HTML to a single line for the notice bar: replaces paragraphs and line breaks with spaces. */
const inOneLine = (html: string): string =>
  html.replace(/(?:<\/?(?:p|div|br|h\d|ul|ol|li)\b[^>]*>|[\r\n])+/gi, ' ').trim();

const now = (): number => Math.round(TimerUtils.serverTime / Second);

function local(type: eNOTICE_TYPE, text: TextLike, seconds: number, rollTimes: number, intervalSecond: number) {
  const message = escapeText(text);
  const [startTime, endTime] = [`${now()}`, `${now() + seconds}`];
  const record = { id: Utils.getID(), type, startTime, endTime, content: message.source, intervalSecond };
  return new NoticeVO(record, rollTimes, message);
}
