import { samples } from '#framework/view/samples';
import { UILayerType } from '#framework/view/UIEnums';
import { StoryBTDataLoader } from './StoryBTDataLoader';
import * as views from './views';

/** The first of all stories. */
const FIRST = 100;

export default samples(
  views,
  {
    StoryView: () => {
      StoryBTDataLoader.Ins.takeScenes({ [FIRST]: [FIRST, FIRST + 1] });
      return { storyID: FIRST };
    },
  },
  { StoryView: UILayerType.Story },
);
