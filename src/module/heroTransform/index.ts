import './HeroTransformModule';
import './views';
