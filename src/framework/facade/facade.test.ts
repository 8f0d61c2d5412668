import { beforeEach, describe, expect, it } from 'vitest';
import { resetSingleton } from '../singleton';
import { AppFacade } from './AppFacade';
import { BaseProxy, registerProxies } from './BaseProxy';
import { EventCenter } from './EventCenter';
import type { Mediator, Notification } from './Notification';

beforeEach(() => {
  resetSingleton(AppFacade);
  EventCenter.ED.offAll();
});

describe('events and notifications', () => {
  it('passes a list as one value to commands, and as arguments to event listeners', () => {
    const seen: unknown[] = [];
    class Listen {
      execute({ body }: Notification): void {
        seen.push(['command', body]);
      }
    }
    AppFacade.it.registerCommand('news' as any, Listen);
    EventCenter.ED.on('news' as any, null, (...args) => seen.push(args));
    AppFacade.it.eventAll('news' as any, [1, 2], 'type');
    EventCenter.event('news' as any, [[1, 2]]);
    EventCenter.event('news' as any, 1, [2]);
    EventCenter.event('news' as any, [1], 2);
    expect(seen).toEqual([['command', [1, 2]], [1, 2], [[1, 2]], [1, 2], [1, 2]]);
  });

  it('waits for the first event that meets the condition', async () => {
    const waited = EventCenter.wait('level' as any, null, (level: number) => level > 2);
    for (const level of [1, 3, 4]) EventCenter.event('level' as any, level);
    expect(await waited).toBe(3);
    expect(EventCenter.ED.hasListener('level')).toBe(false);
  });

  it.each([
    ['resolve', 'fulfilled', { value: 7 }],
    ['reject', 'rejected', { reason: 7 }],
  ] as const)('stops waiting for an event when the caller calls %s', async (way, status, result) => {
    const waiting = EventCenter.await('level' as any, null, () => true);
    waiting[way](7 as never);
    EventCenter.event('level' as any, 1);
    expect(await Promise.allSettled([waiting.promise])).toEqual([{ status, ...result }]);
    expect(EventCenter.ED.hasListener('level')).toBe(false);
  });
});

describe('mediators', () => {
  class View implements Mediator {
    readonly heard: unknown[] = [];
    constructor(readonly mediatorName: string) {}
    listNotificationInterests() {
      return ['close', 7];
    }
    handleNotification({ name }: Notification): void {
      this.heard.push(name);
      if (name === 'close') AppFacade.it.removeMediator('b');
    }
    onRegister(): void {}
    onRemove(): void {
      this.heard.push('gone');
    }
  }

  it('sends mediators only the notifications that they list', () => {
    const [a, b] = [new View('a'), new View('b')];
    for (const view of [a, b, new View('a')]) AppFacade.it.registerMediator(view);
    for (const name of ['7', 'close', 7, 'other']) AppFacade.it.sendNotification(name as any);
    expect([a.heard, b.heard]).toEqual([
      ['7', 'close', '7'],
      ['7', 'gone'],
    ]);
    expect(['a', 'b'].map((name) => AppFacade.it.fixedMediatorName(name))).toEqual(['a1', 'b']);
  });
});

it('replaces a registered proxy of the same name', () => {
  class Old extends BaseProxy {
    static override readonly NAME: string = 'ItemProxy';
  }
  class Other extends BaseProxy {
    static override readonly NAME: string = 'Other';
  }
  class Item extends Old {}
  expect(Item.re).toBeUndefined();
  registerProxies([Old, Other, Item]);
  expect(AppFacade.it.allProxies.map((p) => p.constructor)).toEqual([Item, Other]);
  expect(Old.re).toBeInstanceOf(Item);
  expect(() => registerProxies([BaseProxy as any])).toThrow('Please check that the NAME attribute is set');
});
