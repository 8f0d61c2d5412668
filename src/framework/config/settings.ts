/** Secrets of a build, from its environment. Without one its feature rests. */
export const settings = {
  /** Signs payments that nobody pays; a release never knows it. */
  sandboxKey: import.meta.env.MODE === 'production' ? '' : (import.meta.env.VITE_SANDBOX_KEY ?? ''),
};
