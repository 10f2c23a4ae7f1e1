export { LoginPage, LoginPageModule } from '../account/login/login-page/login-page';
export { IncodeLoginPageModule } from '../registration/verification/incode-login-page/incode-login-page';
