/** URLs and names of a published mini game. A mini-game host has no page URL from which the client could read them. */
export interface MiniGame {
  /** URL of the resource folder. Also determines the deployment (service URLs). Empty: the folder of the scripts. */
  readonly basePath: string;
  /** Replaces `basePath` while the host's staff review the game. */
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
