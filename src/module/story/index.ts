import './StoryModule';
import './views';
