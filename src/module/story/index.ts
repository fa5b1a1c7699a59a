import './StoryModule';
import './views';
import { UIMgr } from '#framework/view/UIMgr';
import { addGuideWords } from '#module/guide/GuideConditions';

// Another one may still be open, on its way out.
addGuideWords({ isMainScreen: ([view]) => UIMgr.Ins.place.mainScreen === view });
