// Screen orientation, read by native shells.
window.screenOrientation = 'portrait';

// Progress bar while the game loads. The game controls it as window.loadingView.
(() => {
  const page = document.getElementById('launch');
  const fill = page.querySelector('.fill');
  let percent = 0;

  const move = (to, seconds) => {
    percent = Math.min(to, 99);
    fill.style.transitionDuration = `${seconds}s`;
    fill.style.transform = `translateX(${percent - 100}%)`;
  };
  // The browser reports no progress for scripts, so the bar slows down towards the point where the game takes over.
  requestAnimationFrame(() => move(60, 6));

  const end = (tag, words) => {
    window.removeEventListener('error', onError, true);
    page.querySelector('.track').remove();
    const note = page.appendChild(document.createElement(tag));
    note.textContent = words;
    return note;
  };
  const refuse = () => end('p', '这个浏览器打不开梅街，请更新它，或换一个再来');
  const offerReload = () => {
    end('button', '打开失败，点这里再试').onclick = () => location.reload();
  };
  // Browsers don't load a failed script again, so reload the page, but only once the server can be reached: before that,
  // the reload would show the browser's error page.
  const startAnew = (script) => {
    fetch(script.src).then(
      ({ ok }) => (ok ? location.reload() : offerReload()),
      () => setTimeout(startAnew, 1000, script),
    );
  };
  // The game's script can be missing, since an update has deleted the file that an older page asks for. Or the browser is
  // too old for its syntax.
  const onError = ({ target, error }) => {
    const isOurs = target.tagName === 'SCRIPT' && target.src.startsWith(location.origin);
    if (isOurs) startAnew(target);
    else if (error instanceof SyntaxError) refuse();
  };
  window.addEventListener('error', onError, true);

  window.loadingView = {
    gameInitComplete() {
      move(60, 0.3);
    },
    /** Advances the bar by a percentage. Steps shrink towards the end, so that it keeps moving on slow connections. */
    loading(value) {
      move(percent + (value * (100 - percent)) / 40, 0.3);
    },
    /** Shows that this device can't run the game. */
    refuse,
    hideLoadingView() {
      window.removeEventListener('error', onError, true);
      page.classList.add('gone');
      setTimeout(() => page.remove(), 400);
    },
  };
})();
