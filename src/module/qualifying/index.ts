import './views';
import './QualifyingModule';
