import { Progress } from './Progress';

const { stdout, stderr } = process;
const write = stderr.write.bind(stderr) as (text: string) => boolean;

/** Progress of all npm scripts. Written to stderr, so that stdout contains only results. */
export const progress = new Progress({ isTTY: stderr.isTTY, columns: stderr.columns, write });

if (stderr.isTTY) {
  for (const stream of [stdout, stderr]) {
    stream.write = new Proxy(stream.write, {
      apply(print, self, args) {
        progress.erase();
        return Reflect.apply(print, self, args);
      },
    });
  }
}
