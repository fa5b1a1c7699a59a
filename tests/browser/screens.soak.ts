import { openEveryScreen } from './openEveryScreen';
import { WINDOWS } from './Player';

openEveryScreen(WINDOWS);
