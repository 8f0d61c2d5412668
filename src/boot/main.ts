import './olderPhones';
import { clock } from '#engine/Clock';
import { webgl } from '#engine/load/pictures';
import { maxCanvasSize, type ScaleMode, Screen } from '#engine/Screen';
import { isTestDeployment } from '#framework/config/deployments';
import { GameConfig } from '#framework/config/GameConfig';
import { host } from '#framework/config/host';
import { LaunchConfig } from '#framework/config/LaunchConfig';
import { WindowMgr } from '#framework/config/WindowMgr';
import { PlatformType } from '#framework/enums/platform';
import { Language } from '#framework/Language';
import { Global } from '#framework/util/Global';
import { ScreenAdapter } from '#framework/view/ScreenAdapter';
import { safeArea } from '#framework/view/safeArea';
import { formatErrorTrace } from '#platform/log/ErrorCatch';
import { FlumeClient } from '#platform/log/FlumeClient';
import { LogEvent } from '#platform/log/LogEvent';
import { LoginGameProxy } from '#platform/login/LoginGameProxy';
import { listenForNoticePreview } from '#platform/login/noticePreview';
import { askBeforeLeaving, onBackPressed } from './backKey';
import { listenToDebugKeys } from './debugKeys';
import { preloadManifest, readLaunchParams, startGame } from './startGame';
import { waitForFirstScreen } from './waitForFirstScreen';

const BAR_STEP = 230;

async function start(): Promise<void> {
  readLaunchParams();
  preloadManifest();
  listenForNoticePreview();
  const screen = await openScreen();
  if (host.isNative) window.onNativeBackPressed = onBackPressed;
  else listenToDebugKeys();
  // Skip the confirmation during development, since the development server reloads the page after each change.
  if (!host.isNative && !host.isMiniGame && !import.meta.hot) askBeforeLeaving();
  const isShown = runLaunchBar(screen);
  // Render at most every `pause` milliseconds (URL parameter of tests): rendering is slow without a graphics card.
  if (import.meta.env.MODE !== 'production') screen.pause = Number(LaunchConfig.url.pause ?? 0);
  screen.start();
  if (WindowMgr.ins().urlParams.memory === '2' && isTestDeployment(GameConfig.websiteType)) {
    const { startByHand } = await import('./testerTools');
    startByHand();
  } else await startGame();
  document.addEventListener('visibilitychange', () => {
    if (!document.hidden) LoginGameProxy.re.onWake();
  });
  if (import.meta.env.MODE !== 'production') {
    // Wait until the loading bar is gone: until then it covers the game and would receive the driver's taps.
    await isShown;
    const { offerDriver } = await import('./offerDriver');
    await offerDriver(screen);
  }
}

async function openScreen(): Promise<Screen> {
  if (!window.createImageBitmap) throw new Error('This browser is too old: it has no createImageBitmap.');
  // Some Android apps load the page before they lay it out. Until then, the window's size is 0.
  while (!window.innerWidth || !window.innerHeight) await new Promise(requestAnimationFrame);
  // In native shells and mini-game hosts, the game fills the whole window, even on a computer.
  const desktop = !host.isNative && !host.isMiniGame && !/android|iphone|ipad|mobile/i.test(navigator.userAgent);
  const canvas = document.getElementById('game') as HTMLCanvasElement;
  // Ignore the browser's safe area at the bottom in a mini game: its host reports covered areas itself.
  if (host.isMiniGame) canvas.style.bottom = '0';
  else canvas.style.setProperty('--strip', `${(100 * safeArea.bottom) / ScreenAdapter.designW}vw`);
  ScreenAdapter.init({ ...maxCanvasSize(canvas), desktop });
  const { renderW: width, renderH: height, contentW: gameWidth } = ScreenAdapter;
  const screen = new Screen({ canvas, width, height, gameWidth, scaleMode: scaleMode() });
  // Limit the frame rate: the iOS app would make the phone too hot.
  screen.slow = Global.appType === PlatformType.APP && Global.platformName === PlatformType.IOS;
  return screen.open();
}

function scaleMode(): ScaleMode {
  if (host.isNative) return 'exactfit';
  return host.isMiniGame ? 'fixedheight' : 'showall';
}

/** Keeps the page's loading bar moving until the first view is shown, then removes it. */
async function runLaunchBar(screen: Screen): Promise<void> {
  const bar = window.loadingView;
  if (!bar) return;
  bar.gameInitComplete();
  clock.real.loop(BAR_STEP, bar, bar.loading, [1]);
  screen.isCovered = true;
  await waitForFirstScreen();
  screen.isCovered = false;
  // Render before the bar disappears: on a slow phone the first frame takes long, and the page would be black until
  // then.
  screen.render();
  clock.real.clearAll(bar);
  bar.hideLoadingView();
}

// Start only after this script has ended. Otherwise, the first console message would make the browser parse the whole
// script again, to find the message's caller.
Promise.resolve()
  .then(start)
  .catch((reason) => {
    console.error(reason);
    LogEvent.logException(`start failed: ${reason instanceof Error ? formatErrorTrace(reason) : reason}`);
    FlumeClient.send();
    // Show that this device can't run the game. Unlike after other errors, reloading the page wouldn't help.
    if (!webgl.renderer && window.loadingView) {
      window.loadingView.refuse();
      return;
    }
    window.alert(Language.loadingFailed);
    location.reload();
  });
