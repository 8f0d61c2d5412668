/** What a build is given by its environment. Without its setting a feature rests. */
export const settings = {
  /** Signs payments that nobody pays; a release never knows it. */
  sandboxKey: import.meta.env.MODE === 'production' ? '' : (import.meta.env.VITE_SANDBOX_KEY ?? ''),
  /** The page from which whoever writes notices may show a draft in the game. */
  noticePreviewOrigin: import.meta.env.VITE_NOTICE_PREVIEW_ORIGIN ?? '',
};
