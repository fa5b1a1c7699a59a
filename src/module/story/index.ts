import './StoryModule';
import './views';
import { UIMgr } from '#framework/view/UIMgr';
import { addGuideWords } from '#module/guide/GuideConditions';

// Compares the current screen, as the previous one may still be open while it disappears.
addGuideWords({ isMainScreen: ([view]) => UIMgr.Ins.place.mainScreen === view });
