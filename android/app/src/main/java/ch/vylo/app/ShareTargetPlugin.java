package ch.vylo.app;

import android.content.ContentResolver;
import android.content.Intent;
import android.database.Cursor;
import android.net.Uri;
import android.provider.OpenableColumns;
import android.webkit.MimeTypeMap;
import com.getcapacitor.JSObject;
import com.getcapacitor.Logger;
import com.getcapacitor.Plugin;
import com.getcapacitor.annotation.CapacitorPlugin;
import java.io.File;
import java.io.FileOutputStream;
import java.io.IOException;
import java.io.InputStream;
import java.io.OutputStream;
import java.util.UUID;

/** Takes files that other apps share: copies them to where the app finds them, and tells it of them by a link. */
@CapacitorPlugin(name = "VyloShareTarget")
public class ShareTargetPlugin extends Plugin {

    /** Also for the intent that started the app. */
    @Override
    protected void handleOnNewIntent(Intent intent) {
        boolean isOld = (intent.getFlags() & Intent.FLAG_ACTIVITY_LAUNCHED_FROM_HISTORY) != 0;
        if (isOld || !Intent.ACTION_SEND.equals(intent.getAction())) return;
        intent.setAction(Intent.ACTION_MAIN); // the same intent may come again
        Uri file = intent.getParcelableExtra(Intent.EXTRA_STREAM);
        if (file == null || !isForeign(file)) return;
        getBridge().execute(() -> {
            try {
                String link = getContext().getPackageName() + "://dossier/share?shareFileUrl=" + Uri.encode(copy(file));
                notifyListeners("shareFileTarget", new JSObject().put("url", link), true);
            } catch (IOException | RuntimeException error) {
                Logger.error(getLogTag(), "The shared file cannot be read", error);
            }
        });
    }

    /** Another app must not make this one hand out its own files. */
    private boolean isForeign(Uri file) {
        String owner = file.getAuthority();
        return ContentResolver.SCHEME_CONTENT.equals(file.getScheme()) && owner != null && !owner.startsWith(getContext().getPackageName());
    }

    private String copy(Uri file) throws IOException {
        ContentResolver files = getContext().getContentResolver();
        String name = "file." + MimeTypeMap.getSingleton().getExtensionFromMimeType(files.getType(file));
        try (Cursor row = files.query(file, new String[] { OpenableColumns.DISPLAY_NAME }, null, null, null)) {
            if (row != null && row.moveToFirst() && row.getString(0) != null) name = row.getString(0);
        }
        // The end, with the extension; a longer name would be refused.
        name = name.substring(Math.max(0, name.length() - 100)).replaceAll("[/\\\\]", "_");
        name = UUID.randomUUID() + "---" + name;
        try (
            InputStream from = files.openInputStream(file);
            OutputStream to = new FileOutputStream(new File(getContext().getCacheDir(), name))
        ) {
            byte[] part = new byte[65536];
            for (int length = from.read(part); length > 0; length = from.read(part)) to.write(part, 0, length);
        }
        return name;
    }
}
