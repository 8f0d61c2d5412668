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

  // Without the game's script nobody would ever take over: it may be gone, since the page is of an older version.
  const offerReload = ({ target }) => {
    if (target.tagName !== 'SCRIPT') return;
    window.removeEventListener('error', offerReload, true);
    const again = page.appendChild(document.createElement('button'));
    again.textContent = '打开失败，点这里再试';
    again.onclick = () => location.reload();
    page.querySelector('.track').remove();
  };
  window.addEventListener('error', offerReload, true);

  window.loadingView = {
    gameInitComplete() {
      move(60, 0.3);
    },
    /** Moves the bar on by so many percent. */
    loading(value) {
      move(percent + value, 0.3);
    },
    hideLoadingView() {
      window.removeEventListener('error', offerReload, true);
      page.classList.add('gone');
      setTimeout(() => page.remove(), 400);
    },
  };
})();
