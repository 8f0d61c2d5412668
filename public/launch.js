// The bar on the page while the game loads. The game finds it as window.loadingView.
(() => {
  const READY = 60;
  let percent = 0;

  const show = (value) => {
    percent = Math.min(value, 99);
    const fill = document.querySelector('#launch .fill');
    if (fill) fill.style.width = `${percent}%`;
  };
  // How far the code has come nobody tells, so the bar slows down before the point where the game takes over.
  const creep = setInterval(() => show(percent + (READY - percent) * 0.06), 200);

  window.loadingView = {
    gameInitComplete() {
      clearInterval(creep);
      show(Math.max(percent, READY));
    },
    /** Moves the bar on by so many percent. */
    loading(value) {
      show(percent + value);
    },
    hideLoadingView() {
      clearInterval(creep);
      const page = document.getElementById('launch');
      page?.classList.add('gone');
      setTimeout(() => page?.remove(), 400);
    },
  };
})();
