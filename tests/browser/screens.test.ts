import { openEveryScreen } from './openEveryScreen';

// One alone: `npm run browser -- screens -t ItemDetailView`. `npm run soak -- screens` opens them at other sizes.
openEveryScreen([720, 1280]);
