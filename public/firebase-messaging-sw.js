/*
 * Shows push messages while no page is in front. The vendor's scripts are served beside this one; its
 * settings come with the address under which the page registered it.
 */
importScripts('/push/firebase-app-compat.js', '/push/firebase-messaging-compat.js');

firebase.initializeApp(Object.fromEntries(new URL(location.href).searchParams));
firebase.messaging();
