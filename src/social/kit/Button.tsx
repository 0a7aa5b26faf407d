export { AppButton as Button } from '../../ui/button/AppButton';
