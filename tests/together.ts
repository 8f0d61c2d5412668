import './headless';
import { freshPage } from './freshPage';

// Other test files were in this process before.
freshPage();
