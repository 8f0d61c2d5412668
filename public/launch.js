// Shells turn their window by this.
window.screenOrientation = 'portrait';

// The bar on the page while the game loads. The game finds it as window.loadingView.
(() => {
  const page = document.getElementById('launch');
  const fill = page.querySelector('.fill');
  let percent = 0;

  const move = (to, seconds) => {
    percent = Math.min(to, 99);
    fill.style.transitionDuration = `${seconds}s`;
    fill.style.transform = `translateX(${percent - 100}%)`;
  };
  // How far the code has come nobody tells, so the bar slows down before the point where the game takes over.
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
  // To load the page anew while the line is down would end on an error page. The browser asks for a lost script only once.
  const startAnew = (script) => {
    fetch(script.src).then(
      ({ ok }) => (ok ? location.reload() : offerReload()),
      () => setTimeout(startAnew, 1000, script),
    );
  };
  // Without the game's script nobody would ever take over: it may be gone, since the page is of an older version, or
  // the browser too old to read it.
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
    /** Moves the bar on by so many percent; by less towards its end, so that it never stands still on a slow line. */
    loading(value) {
      move(percent + (value * (100 - percent)) / 40, 0.3);
    },
    /** Says that the game can't be shown here. */
    refuse,
    hideLoadingView() {
      window.removeEventListener('error', onError, true);
      page.classList.add('gone');
      setTimeout(() => page.remove(), 400);
    },
  };
})();
