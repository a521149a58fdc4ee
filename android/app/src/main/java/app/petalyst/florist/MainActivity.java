package app.petalyst.florist;

import com.getcapacitor.BridgeActivity;

public class MainActivity extends BridgeActivity {}
