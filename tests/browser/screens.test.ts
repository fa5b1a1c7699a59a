import { LanguageType } from '#core/constant/LanguageType';
import { openEveryScreen } from './openEveryScreen';

// To test one screen: `npm run browser -- screens -t ItemDetailView`. `npm run soak -- screens` tests other sizes, in
// Chinese.
openEveryScreen([[720, 1280]], { language: LanguageType.English, redrawn: 10, density: 0.5 });
