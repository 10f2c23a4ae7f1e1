/*
 * Shows push messages while no page of the client is visible. The page passes the vendor's settings in the query
 * when it registers this script.
 */
importScripts('/push/firebase-app-compat.js', '/push/firebase-messaging-compat.js');

firebase.initializeApp(Object.fromEntries(new URL(location.href).searchParams));
firebase.messaging();
