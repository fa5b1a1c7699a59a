import './ToyTransformModule';
import './views';
