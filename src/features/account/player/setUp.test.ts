import { expect, it, vi } from 'vitest';
import { GlobalData } from '#data/player/GlobalData';
import { ViewMgr } from '#framework/view/ViewMgr';
import { MusicManager } from '#kit/sound/MusicManager';
import { LogEvent } from '#platform/log/LogEvent';
import { logInAgain } from '#tests/driver/enter';
import { driver } from '#tests/driver/headless';
import { startTestGame } from '#tests/driver/play';
import type { SetUpViewUI } from '#ui/player/SetUpView';

const { player, world } = await startTestGame();

async function openSettings(): Promise<SetUpViewUI> {
  await driver.open('IdentityInfoView');
  await driver.tap('boxSetup');
  await driver.sees('SetUpView');
  return ViewMgr.it.getTop()!.ui as SetUpViewUI;
}

async function leaveBy(button: string): Promise<void> {
  await openSettings();
  await driver.tap(button);
  await driver.tap('btnConfirm');
  await driver.until(() => [...world.online()].length === 0);
}

const inCity = (): Promise<unknown> => driver.until(() => driver.views().join() === 'MainCityView');

it('unmutes voices and plays a sample when the voice volume changes', async () => {
  const music = MusicManager.ins();
  const played = vi.spyOn(music, 'playVoice');
  const { rowVoice } = await openSettings();
  rowVoice.boxSwitch.event('click');
  expect([music.mutedVoiceEffectc, rowVoice.check.selected]).toEqual([true, false]);
  for (const volume of [40, 41, 42]) rowVoice.slider.value = volume;
  expect([music.musicVoiceEffects, music.mutedVoiceEffectc, played.mock.calls.length]).toEqual([0.42, false, 1]);
  ViewMgr.it.popByName('SetUpView');
});

it('keeps the player signed in when changing servers, but not when logging out', async () => {
  const started = vi.spyOn(LogEvent, 'deviceActivation');
  await leaveBy('btnServer');
  await driver.until(() => driver.views().join() === 'LoginView');
  await driver.tap('btnLogin');
  await inCity();
  await leaveBy('btnLogout');
  await driver.sees('AccountDialog');
  await logInAgain(driver);
  await inCity();
  expect([GlobalData.player.playerId, ...world.online()]).toEqual([player.id, player]);
  expect(started).toHaveBeenCalledTimes(2);
  const { rowVoice } = await openSettings();
  expect(rowVoice.slider.value).toBe(42);
});
