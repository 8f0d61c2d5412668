import { expect, it } from 'vitest';
import { clock } from '#engine/Clock';
import { eNOTICE_TYPE } from '#framework/enums/notices';
import { TimerManager } from '#framework/time/TimerManager';
import { TimerUtils } from '#framework/util/TimerUtils';
import { NoticeTick } from './NoticeTick';
import { NoticeVO } from './NoticeVO';
import type { NoticeRollBaseView } from './view/NoticeRollBaseView';

const ROLL_MS = 5_000;

/** Simulated notice bar. Shows each notice for five seconds, and records its text and start time. */
class Bar {
  readonly shown: string[] = [];
  isRun = false;
  isSeen = false;

  open(notice: NoticeVO, done: () => void): void {
    this.isRun = this.isSeen = true;
    this.shown.push(`${notice.getMsg().source} ${Math.round(clock.now / 1000)}`);
    clock.once(ROLL_MS, {}, () => {
      this.isRun = false;
      notice.setLastTime();
      done();
    });
  }

  close(): void {
    this.isSeen = false;
  }
}

function published(content: string, from: number, to: number, intervalSecond = 20): NoticeVO {
  const now = Math.round(TimerUtils.serverTime / 1000);
  const time = { startTime: `${now + from}`, endTime: `${now + to}` };
  return new NoticeVO({ id: content, type: eNOTICE_TYPE.ROLL_SYSTEM, content, intervalSecond, ...time });
}

function pass(seconds: number): void {
  for (let i = 0; i < seconds * 10; i++) clock.step(100);
}

it("repeats an operator's notice until its end time", () => {
  TimerManager.instance.syncTime(Date.UTC(2026, 5, 1));
  const bar = new Bar();
  const standing = [published('open', 0, 60), published('tomorrow', 86_400, 90_000)];
  const tick = new NoticeTick(bar as unknown as NoticeRollBaseView, () => standing);
  const start = Math.round(clock.now / 1000);
  tick.add(standing[0]!);
  pass(1);
  tick.add(NoticeVO.createSystem('news'));
  pass(7);
  expect([bar.shown.length, bar.isSeen]).toEqual([2, true]);
  pass(90);
  const texts = bar.shown.map((text) => text.split(' ')[0]);
  expect(texts.slice(0, 2)).toEqual(['open', 'news']);
  expect(texts.filter((text) => text === 'open').length).toBeGreaterThan(1);
  expect(texts).not.toContain('tomorrow');
  expect(Math.max(...bar.shown.map((text) => Number(text.split(' ')[1])))).toBeLessThan(start + 65);
  expect(bar.isSeen).toBe(false);
});

it("keeps a notice's repeat interval when a notice with a shorter one is added", () => {
  const bar = new Bar();
  const standing = published('open', 0, 600, 200);
  const tick = new NoticeTick(bar as unknown as NoticeRollBaseView, () => [standing]);
  tick.add(standing);
  pass(10);
  tick.add(NoticeVO.createSystem('news'));
  pass(250);
  expect(bar.shown.map((text) => text.split(' ')[0])).toEqual(['open', 'news', 'open']);
});

it('joins the paragraphs of a notice into one line', () => {
  expect(published('<p><b>花</b>街</p>\n<p style="color:red">开张<br/>了</p>', 0, 60).getMsg().source).toBe(
    '<b>花</b>街 开张 了',
  );
});

it("escapes HTML in players' notices, but not in operators' notices", () => {
  const json = JSON.stringify({ list: [{ content: '<b>花</b>' }] });
  expect(published(json, 0, 60).getMsg().source).toBe('<b>花</b>');
  expect(NoticeVO.createCustom('<b>阿梨').getMsg().source).toBe('&#60;b&#62;阿梨');
  expect(NoticeVO.createCustom(json).getMsg().source).not.toContain('<b>');
});
