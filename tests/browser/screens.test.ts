import { openEveryScreen } from './openEveryScreen';

// To test one screen: `npm run browser -- screens -t ItemDetailView`. `npm run soak -- screens` tests other sizes.
openEveryScreen([720, 1280]);
