/** Build settings from environment variables. A feature is disabled while its setting is empty. */
export const buildSettings = {
  /** Key that signs sandbox payments, which cost no money. Always empty in production builds. */
  sandboxKey: import.meta.env.MODE === 'production' ? '' : (import.meta.env.VITE_SANDBOX_KEY ?? ''),
  /** Key that signs requests to the A/B test service. If empty, there are no A/B tests. */
  abTestKey: import.meta.env.VITE_AB_TEST_KEY ?? '',
  /** Origin of the web page in which operators edit notices. Only this page may preview drafts in the game. */
  noticePreviewOrigin: import.meta.env.VITE_NOTICE_PREVIEW_ORIGIN ?? '',
  /** Enables the login with a name and a password. Players then also choose the name of their character. */
  isPlainLogin: import.meta.env.VITE_PLAIN_LOGIN === '1',
  /** Package name of the native classes in the Android app, with a trailing dot. */
  shellPackage: import.meta.env.VITE_SHELL_PACKAGE ?? '',
  /** Settings of the mini-game build. `name` is a key of `miniGames`; the others identify the game to its host. */
  miniGame: {
    name: import.meta.env.VITE_MINI_GAME ?? (import.meta.env.MODE === 'production' ? 'tovik' : 'local'),
    appId: import.meta.env.VITE_MINI_GAME_APP_ID ?? '',
    appKey: import.meta.env.VITE_MINI_GAME_APP_KEY ?? '',
    gameId: import.meta.env.VITE_MINI_GAME_GAME_ID ?? '',
    siteId: import.meta.env.VITE_MINI_GAME_SITE_ID ?? '',
  },
};
