/** Where a mini game is published. Its host has no page, so the game is told its address here. */
export interface MiniGame {
  /** The folder of the resources; it decides the edition, like the address of a page. Empty: beside the scripts. */
  readonly basePath: string;
  /** The same while the host's people review the game. */
  readonly basePathAudit?: string;
  readonly appName?: string;
  readonly packageName?: string;
  readonly scheme?: 'ws' | 'wss';
}

const site = 'plum-street.example';

export const miniGames: Readonly<Record<string, MiniGame>> = {
  local: { basePath: '', scheme: 'ws' },
  innerdev: { basePath: `http://dev.${site}/`, scheme: 'ws' },
  test: { basePath: `https://test-tovik.${site}/` },
  test2: { basePath: `https://test-cn.${site}/tovik/` },
  tovik: {
    basePath: `https://game-tovik.${site}/`,
    basePathAudit: `https://game-tovik.${site}/audit/`,
  },
  lane: {
    appName: 'plumlane',
    packageName: 'example.plumlane.mini',
    basePath: `https://game-tovik.${site}/lane/`,
    basePathAudit: `https://game-tovik.${site}/lane/audit/`,
  },
};
