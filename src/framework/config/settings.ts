/** What a build is given by its environment. Without its setting a feature rests. */
export const settings = {
  /** Signs payments that nobody pays; a release never knows it. */
  sandboxKey: import.meta.env.MODE === 'production' ? '' : (import.meta.env.VITE_SANDBOX_KEY ?? ''),
  /** Signs what is asked about tests between groups of players; without it there are none. */
  abTestKey: import.meta.env.VITE_AB_TEST_KEY ?? '',
  /** The page from which whoever writes notices may show a draft in the game. */
  noticePreviewOrigin: import.meta.env.VITE_NOTICE_PREVIEW_ORIGIN ?? '',
  /** Players log in with a name and a password, and name their role themselves. */
  isPlainLogin: import.meta.env.VITE_PLAIN_LOGIN === '1',
  /** The package of an Android shell's own classes, with a dot at its end. */
  shellPackage: import.meta.env.VITE_SHELL_PACKAGE ?? '',
  /** How the host of mini games knows this one; `name` is a row of `miniGames.ts`. */
  miniGame: {
    name: import.meta.env.VITE_MINI_GAME ?? (import.meta.env.MODE === 'production' ? 'tovik' : 'local'),
    appId: import.meta.env.VITE_MINI_GAME_APP_ID ?? '',
    appKey: import.meta.env.VITE_MINI_GAME_APP_KEY ?? '',
    gameId: import.meta.env.VITE_MINI_GAME_GAME_ID ?? '',
    siteId: import.meta.env.VITE_MINI_GAME_SITE_ID ?? '',
  },
};
