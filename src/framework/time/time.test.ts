import { beforeEach, describe, expect, it, vi } from 'vitest';
import { clock } from '#engine/Clock';
import { hooks } from '#engine/hooks';
import { Node } from '#engine/Node';
import { AppFacade } from '../facade/AppFacade';
import { onAny } from '../facade/EventMap';
import { countdown } from './countdown';
import { ExpireTimerProxy } from './ExpireTimerProxy';
import { TimerManager } from './TimerManager';

const NOON = Date.UTC(2026, 0, 31, 12);

beforeEach(() => TimerManager.instance.syncTime(NOON));

it('advances the server time in whole milliseconds until the next synchronisation', () => {
  clock.step(1500.3);
  expect(TimerManager.getServerNowTime()).toBe(NOON + 1500);
  TimerManager.instance.syncTime(NOON);
  expect(TimerManager.getServerNowTime()).toBe(NOON);
});

describe('countdown', () => {
  it('shows the remaining time of a countdown every second', () => {
    const shown: unknown[] = [];
    const node = new Node();
    const done = () => shown.push('done');
    countdown(node, NOON + 9000, (left) => shown.push(left), done);
    countdown(node, NOON + 4000, (left) => shown.push(left), done);
    clock.step(1000);
    TimerManager.instance.syncTime(NOON + 2000);
    for (let i = 0; i < 4; i++) clock.step(1000);
    expect(shown).toEqual([9000, 4000, 3000, 1000, 0, 'done']);
  });

  it('ends a countdown to a past time after one second', () => {
    const done = vi.fn();
    countdown(new Node(), NOON - 5, () => {}, done);
    expect(done).not.toHaveBeenCalled();
    clock.step(1000);
    expect(done).toHaveBeenCalledOnce();
  });

  it('stops a countdown when its node is destroyed', () => {
    const show = vi.fn();
    const node = new Node();
    countdown(node, NOON + 5000, show);
    node.destroy();
    clock.step(1000);
    countdown(node, NOON + 5000, show);
    clock.step(1000);
    expect(show).toHaveBeenCalledOnce();
  });
});

describe('expiry timers', () => {
  let proxy: ExpireTimerProxy;
  let told: unknown[];
  beforeEach(() => {
    clock.real.clearAll(proxy);
    proxy = new ExpireTimerProxy(ExpireTimerProxy.NAME);
    proxy.onRegister();
    told = [];
    vi.spyOn(AppFacade.it, 'eventAll').mockImplementation((name: any, body?: any) => void told.push(body ?? name));
  });

  it('fires expiry timers once, in chronological order', () => {
    proxy.add(NOON + 3000, { name: 'late' as any });
    proxy.add(NOON + 1000, { name: 'a' as any, body: 1 });
    proxy.add(NOON + 1, { name: 'a' as any, body: 'same name, same second' });
    proxy.add(NOON + 1000, { name: 'a' as any, type: '7', body: 2 });
    proxy.add(NOON - 1, { name: 'past' as any });
    proxy.add(NOON, { name: 'now' as any });
    clock.step(1000);
    expect(told).toEqual(['now', 1, 2]);
    clock.step(5000);
    clock.step(5000);
    expect(told).toEqual(['now', 1, 2, 'late']);
  });

  it('never fires an expiry timer early', () => {
    proxy.add(NOON + 1001, { name: 'wilted' as any });
    clock.step(1000);
    expect(told).toEqual([]);
    clock.step(1000);
    expect(told).toEqual(['wilted']);
  });

  it('fires the remaining expiry timers after a handler has failed', () => {
    vi.mocked(AppFacade.it.eventAll).mockRestore();
    const failed = vi.spyOn(hooks, 'failed').mockImplementation(() => {});
    const names = ['first', 'second', 'added'] as any[];
    AppFacade.it.listen(
      told,
      onAny(names.slice(1), () => void told.push('heard')),
    );
    AppFacade.it.listen(proxy, {
      ['first' as any]() {
        told.push('first');
        proxy.add(NOON + 1000, { name: names[2] });
        throw new Error('first');
      },
    });
    for (const name of names.slice(0, 2)) proxy.add(NOON + 1000, { name });
    clock.step(1000);
    clock.step(1000);
    expect(told).toEqual(['first', 'heard', 'heard']);
    expect(failed).toHaveBeenCalledOnce();
    for (const owner of [told, proxy]) AppFacade.it.news.release(owner);
  });

  it('removes only the expiry timers with the given name and type', () => {
    proxy.add(NOON + 1000, { name: 'a' as any, type: '1' });
    proxy.add(NOON + 1000, { name: 'a' as any, type: '2', body: 'a2' });
    proxy.add(NOON + 2000, { name: 'b' as any });
    proxy.removeByNotifierName(NOON + 1000, 'a' as any, '1');
    proxy.removeByNotifierName(NOON + 2000, 'a' as any);
    clock.step(3000);
    expect(told).toEqual(['a2', 'b']);
  });
});
