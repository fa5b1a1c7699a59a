import './HeroDermaDataLoader';
import './HeroDermaEntityParser';
import './HeroDermaModule';
import './views';
