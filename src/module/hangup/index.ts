import './views';
