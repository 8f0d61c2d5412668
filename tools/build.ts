import { prepareStart } from './lib/prepareStart';
import { release } from './release/release';

const OUT = 'dist';

/** Builds the static client for production: the page, its code and all resources. */
export async function run(): Promise<void> {
  await release(OUT);
  await prepareStart();
  console.log(`Built the client in ${OUT}/. docs/operators.md explains how to serve it.`);
}
