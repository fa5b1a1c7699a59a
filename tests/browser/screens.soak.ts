import { openEveryScreen } from './openEveryScreen';

openEveryScreen([
  [360, 640],
  [1080, 1920],
  [1080, 2400],
  [1440, 900],
]);
