/** Build settings from environment variables. A feature is disabled while its setting is empty. */
export const buildSettings = {
  /** Signs sandbox payments, which cost no money. Always empty in production builds. */
  sandboxKey: import.meta.env.MODE === 'production' ? '' : (import.meta.env.VITE_SANDBOX_KEY ?? ''),
  /** Signs requests to the A/B test service. Without it there are no A/B tests. */
  abTestKey: import.meta.env.VITE_AB_TEST_KEY ?? '',
  /** Origin of the notice editor's page, which may preview drafts in the game. */
  noticePreviewOrigin: import.meta.env.VITE_NOTICE_PREVIEW_ORIGIN ?? '',
  /** Enables the plain login: players enter a name and a password, and name their role themselves. */
  isPlainLogin: import.meta.env.VITE_PLAIN_LOGIN === '1',
  /** Package name of the Android shell's own classes, with a trailing dot. */
  shellPackage: import.meta.env.VITE_SHELL_PACKAGE ?? '',
  /** Ids of this game at the mini-game host; `name` is a row of `miniGames.ts`. */
  miniGame: {
    name: import.meta.env.VITE_MINI_GAME ?? (import.meta.env.MODE === 'production' ? 'tovik' : 'local'),
    appId: import.meta.env.VITE_MINI_GAME_APP_ID ?? '',
    appKey: import.meta.env.VITE_MINI_GAME_APP_KEY ?? '',
    gameId: import.meta.env.VITE_MINI_GAME_GAME_ID ?? '',
    siteId: import.meta.env.VITE_MINI_GAME_SITE_ID ?? '',
  },
};
