import { vi } from 'vitest';
import { dataHooks } from '#data/hooks';
import { GlobalData } from '#data/player/GlobalData';
import { clock } from '#engine/Clock';
import { hooks } from '#engine/hooks';
import { fonts } from '#engine/load/fonts';
import { loader } from '#engine/load/Loader';
import { lost } from '#engine/load/lost';
import { stage } from '#engine/Stage';
import { clearTextWidths } from '#engine/text/measure';
import { textRoles } from '#engine/text/TextStyle';
import { looks } from '#engine/ui/looks';
import { buildSettings } from '#framework/config/buildSettings';
import { GameConfig } from '#framework/config/GameConfig';
import { gameHooks } from '#framework/hooks';
import { resetAllSingletons } from '#framework/singleton';
import { Global } from '#framework/util/Global';
import { TimerUtils } from '#framework/util/TimerUtils';
import { Utils } from '#framework/util/Utils';
import { kitHooks } from '#kit/hooks';
import { platformHooks } from '#platform/hooks';

/** Global variables, except those of the test runner, whose names start with an underscore. */
const globals = (): [string, PropertyDescriptor][] =>
  Object.entries(Object.getOwnPropertyDescriptors(globalThis)).filter(([name]) => /^[a-z]/i.test(name));

const HOOKS = [hooks, gameHooks, dataHooks, kitHooks, platformHooks];
const RECORDS: readonly object[] = [...HOOKS, Global, GameConfig, TimerUtils, buildSettings];
const atFirst = RECORDS.map((record) => ({ ...record }));
const globalsAtFirst = new Map(globals());

/** Resets the game's global state between test files that share a process. */
export function resetGlobalState(): void {
  vi.restoreAllMocks();
  Utils.stopShake();
  for (const child of [...stage.children]) child.destroy();
  stage.size(750, 1334);
  // Reset the clock, too: timers of earlier test files would otherwise keep running.
  for (const one of [clock, textRoles, looks, loader, fonts, lost]) resetInPlace(one);
  for (const [i, record] of RECORDS.entries()) Object.assign(record, atFirst[i]);
  for (const [name, { configurable }] of globals()) {
    if (configurable && !globalsAtFirst.has(name)) Reflect.deleteProperty(globalThis, name);
  }
  for (const [name, value] of globalsAtFirst) if (value.configurable) Object.defineProperty(globalThis, name, value);
  clearTextWidths();
  resetAllSingletons();
  GlobalData.dispose();
}

/** Resets an object in place, since other modules hold references to it. */
function resetInPlace(one: object): void {
  Object.assign(one, new (one.constructor as new () => object)());
}
