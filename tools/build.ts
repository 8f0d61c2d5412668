import { release } from './release/release';

const OUT = 'dist';

/** The static client for an operator: the page, its code and every resource. */
export async function run(): Promise<void> {
  await release(OUT);
  console.log(`The client is in ${OUT}/. docs/operators.md tells how to serve it.`);
}
