import { clock } from '#engine/Clock';
import type { NoticeVO } from './NoticeVO';
import type { NoticeRollBaseView } from './view/NoticeRollBaseView';

/** Queue of notices that roll across the same bar, one after another. */
export class NoticeTick {
  private readonly rollNotices = new Map<number | string, NoticeVO>();
  /** Index of the notice that started last. */
  private rollIndex = -1;

  /** `standing` returns the operators' notices, which are repeated at intervals. */
  constructor(
    private readonly view: NoticeRollBaseView,
    private readonly standing: () => readonly NoticeVO[],
  ) {}

  /** Adds a notice to the queue, and shows it at once if the bar is free. */
  add(notice: NoticeVO): void {
    this.addRollNotice(notice);
    if (!this.view.isRun) this.checkRoll();
  }

  addRollNotice(notice: NoticeVO): void {
    this.rollNotices.set(notice.id, notice);
  }

  delRollNotice(id: number | string): void {
    this.rollNotices.delete(id);
  }

  /** Shows the next notice, or closes the bar if no notice is due. */
  checkRoll(): void {
    this.update();
    const notices = [...this.rollNotices.values()];
    const isResting = notices.every((notice) => notice.isRollSys && !notice.isAgainRoll);
    if (notices.length < 2 && isResting) {
      this.view.close();
      return;
    }
    this.rollIndex = this.rollIndex >= notices.length - 1 ? 0 : this.rollIndex + 1;
    this.show(notices[this.rollIndex]!);
  }

  private show(notice: NoticeVO): void {
    this.view.open(notice, () => this.onShown(notice));
  }

  private onShown(notice: NoticeVO): void {
    if (notice.isRollSys) this.addRollEvent(notice);
    this.delRollNotice(notice.id);
    if (!this.view.isRun) this.checkRoll();
  }

  /**
   * Starts the timer that repeats a notice at its interval. There is only one timer: the latest notice replaces the
   * previous one.
   */
  private addRollEvent(notice: NoticeVO): void {
    clock.clear(this, this.onRollEvent);
    if (notice.delay > 0) clock.loop(notice.delay, this, this.onRollEvent, [notice]);
    else this.onRollEvent(notice);
  }

  private onRollEvent(notice: NoticeVO): void {
    if (this.view.isRun) return;
    this.update();
    if (this.rollNotices.size === 0) {
      // Stop the timer only when all notices of the operators have expired. Until then, one may be due again.
      if (this.standing().every(({ endRollTick }) => endRollTick)) clock.clear(this, this.onRollEvent);
    } else if (notice.endRollTick) {
      clock.clear(this, this.onRollEvent);
      this.checkRoll();
    } else if (notice.isAgainRoll) this.show(notice);
  }

  private update(): void {
    for (const notice of this.standing()) if (notice.isOpen && notice.isAgainRoll) this.addRollNotice(notice);
    for (const { id, endRollTick } of this.rollNotices.values()) if (endRollTick) this.delRollNotice(id);
  }
}
