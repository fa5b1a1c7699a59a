import { samples } from '#framework/view/samples';
import { UILayerType } from '#framework/view/UIEnums';
import { StoryBTDataLoader } from './StoryBTDataLoader';
import * as views from './views';

const FIRST_STORY = 100;

export default samples(
  views,
  {
    StoryView: () => {
      StoryBTDataLoader.Ins.takeScenes({ [FIRST_STORY]: [FIRST_STORY, FIRST_STORY + 1] });
      return { storyID: FIRST_STORY };
    },
  },
  { StoryView: UILayerType.Story },
);
