import { beforeAll, expect, it } from 'vitest';
import { clock } from '#engine/Clock';
import { Day, Second } from '#framework/constants';
import { Language } from '#framework/Language';
import { TimerManager } from '#framework/time/TimerManager';
import { weekEnd } from '#framework/time/week';
import { TimerUtils } from '#framework/util/TimerUtils';
import { setUpViews } from '#tests/driver/setUpViews';
import { TimeLine } from './TimeLine';

beforeAll(setUpViews);

it('restarts the weekly countdown when a new week begins', () => {
  const line = new TimeLine();
  TimerManager.instance.syncTime(weekEnd() - 2 * Second);
  line.untilMonday();
  expect(line.lbTime.text).toBe('00:00:02');
  for (let i = 0; i < 3; i++) clock.step(Second);
  expect(line.lbTime.text).toBe(TimerUtils.leftTime(7 * Day - Second));
  line.destroy();
});

it('shows that a deadline has passed', () => {
  const now = TimerUtils.serverTime;
  const [past, soon] = [now - Day, now + Second].map((end) => {
    const line = new TimeLine();
    line.untilOver(end);
    return line;
  });
  expect([past!.lbTime.text, soon!.lbTime.text]).toEqual([Language.p181, '00:00:01']);
  clock.step(Second);
  expect(soon!.lbTime.text).toBe(Language.p181);
});
