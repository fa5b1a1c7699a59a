import { openEveryScreen } from './openEveryScreen';

openEveryScreen(360, 640);
openEveryScreen(1080, 1920);
openEveryScreen(1080, 2400);
openEveryScreen(1440, 900);
