import './olderPhones';
import { clock } from '#engine/Clock';
import { device } from '#engine/load/pictures';
import { roomOf, type ScaleMode, Screen } from '#engine/Screen';
import { isForTesters } from '#framework/config/deployments';
import { GameConfig } from '#framework/config/GameConfig';
import { host } from '#framework/config/host';
import { LaunchConfig } from '#framework/config/LaunchConfig';
import { WindowMgr } from '#framework/config/WindowMgr';
import { PlatformType } from '#framework/enums/platform';
import { Language } from '#framework/Language';
import { Global } from '#framework/util/Global';
import { ScreenAdapter } from '#framework/view/ScreenAdapter';
import { safeArea } from '#framework/view/safeArea';
import { traceOf } from '#platform/log/ErrorCatch';
import { FlumeClient } from '#platform/log/FlumeClient';
import { LogEvent } from '#platform/log/LogEvent';
import { LoginGameProxy } from '#platform/login/LoginGameProxy';
import { listenForNoticePreview } from '#platform/login/noticePreview';
import { askBeforeLeaving, onBackPressed } from './backKey';
import { listenToDebugKeys } from './debugKeys';
import { firstScreen } from './firstScreen';
import { askForVersions, readLaunch, startGame } from './startGame';

const BAR_STEP = 230;

async function start(): Promise<void> {
  readLaunch();
  askForVersions();
  listenForNoticePreview();
  const screen = await openScreen();
  if (host.isNative) window.onNativeBackPressed = onBackPressed;
  else listenToDebugKeys();
  // While the game is developed, the page loads anew after each change.
  if (!host.isNative && !host.isMiniGame && !import.meta.hot) askBeforeLeaving();
  const isShown = moveLaunchBar(screen);
  // Whoever only taps and reads needs few pictures, which cost most without a graphics card.
  if (import.meta.env.MODE !== 'production') screen.pause = Number(LaunchConfig.url.pause ?? 0);
  screen.start();
  if (WindowMgr.ins().urlParams.memory === '2' && isForTesters(GameConfig.websiteType)) {
    const { startByHand } = await import('./testerTools');
    startByHand();
  } else await startGame();
  document.addEventListener('visibilitychange', () => {
    if (!document.hidden) LoginGameProxy.re.onWake();
  });
  if (import.meta.env.MODE !== 'production') {
    // The bar would take the first taps.
    await isShown;
    const { offerDriver } = await import('./offerDriver');
    await offerDriver(screen);
  }
}

async function openScreen(): Promise<Screen> {
  if (!window.createImageBitmap) throw new Error('This browser decodes no pictures.');
  // Hosts fill their window with the game, also on a computer.
  const desktop = !host.isNative && !host.isMiniGame && !/android|iphone|ipad|mobile/i.test(navigator.userAgent);
  const canvas = document.getElementById('game') as HTMLCanvasElement;
  // What the hosts of mini games cover they tell themselves.
  if (host.isMiniGame) canvas.style.bottom = '0';
  else canvas.style.setProperty('--strip', `${(100 * safeArea.bottom) / ScreenAdapter.designW}vw`);
  ScreenAdapter.init({ ...roomOf(canvas), desktop });
  const { renderW: width, renderH: height, contentW: gameWidth } = ScreenAdapter;
  const screen = new Screen({ canvas, width, height, gameWidth, scaleMode: scaleMode() });
  // The app on iOS runs hot otherwise.
  screen.slow = Global.appType === PlatformType.APP && Global.platformName === PlatformType.IOS;
  return screen.open();
}

function scaleMode(): ScaleMode {
  if (host.isNative) return 'exactfit';
  return host.isMiniGame ? 'fixedheight' : 'showall';
}

/** The page's bar goes on until the first view takes its place. */
async function moveLaunchBar(screen: Screen): Promise<void> {
  const bar = window.loadingView;
  if (!bar) return;
  bar.gameInitComplete();
  clock.real.loop(BAR_STEP, bar, bar.loading, [1]);
  screen.isCovered = true;
  await firstScreen();
  screen.isCovered = false;
  // On a slow phone the first picture takes a while: without it the page would be black.
  screen.render();
  clock.real.clearAll(bar);
  bar.hideLoadingView();
}

// After the script itself has ended. A line on the console notes who called: the browser would parse all of it again.
Promise.resolve()
  .then(start)
  .catch((reason) => {
    console.error(reason);
    LogEvent.logException(`start failed: ${reason instanceof Error ? traceOf(reason) : reason}`);
    FlumeClient.send();
    // Where nothing can be drawn, another try would end here again.
    if (!device.renderer && window.loadingView) {
      window.loadingView.refuse();
      return;
    }
    window.alert(Language.loadingFailed);
    location.reload();
  });
