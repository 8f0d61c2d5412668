import './headless';
import { afterAll } from 'vitest';
import { loader } from '#engine/load/Loader';
// Asked for late in a file, it would come after its end, and then never again.
import '#engine/skeleton/buildSkeleton';
import { freshPage } from './freshPage';

/** Some tests hold a file back for ever. */
const PATIENCE_MS = 100;

// Other test files were in this process before.
freshPage();
// What is still on its way would arrive in the next one.
afterAll(() => Promise.race([loader.idle(), new Promise<void>((resolve) => setTimeout(resolve, PATIENCE_MS))]));
