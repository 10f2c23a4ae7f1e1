import './unblock-page';
export { addHistoryEntry } from './close-on-back';
export { AngularDelegate } from '@ionic/angular/common';
export { AlertController } from '@ionic/angular/alert-controller';
export { LoadingController } from '@ionic/angular/loading-controller';
export { ModalController } from '@ionic/angular/modal-controller';
export { ToastController } from '@ionic/angular/toast-controller';
